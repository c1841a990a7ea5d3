package velunda.http;

import android.content.ContentResolver;
import android.content.res.AssetFileDescriptor;
import android.net.Uri;
import android.text.TextUtils;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.ByteArrayInputStream;
import java.io.ByteArrayOutputStream;
import java.io.File;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.net.CookieHandler;
import java.net.HttpURLConnection;
import java.net.URL;
import java.nio.charset.StandardCharsets;
import java.util.Iterator;
import java.util.List;
import java.util.Map;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;
import org.json.JSONArray;
import org.json.JSONException;
import org.json.JSONObject;

/** Sends a request, and returns the response unchanged. Parts of the request's body can be files. */
@CapacitorPlugin(name = "VelundaHttp")
public class HttpPlugin extends Plugin {

    private final ExecutorService workers = Executors.newCachedThreadPool();

    /**
     * Switches off cookies for the app's own requests. Otherwise, Capacitor would send the web pages' cookies with
     * them, and store the cookies of the responses.
     */
    @Override
    public void load() {
        CookieHandler.setDefault(null);
    }

    @PluginMethod
    public void send(PluginCall call) {
        workers.execute(() -> {
            try {
                call.resolve(exchange(call.getData()));
            } catch (Exception error) {
                call.reject(error.toString());
            }
        });
    }

    @Override
    protected void handleOnDestroy() {
        workers.shutdown();
    }

    private JSObject exchange(JSObject request) throws IOException, JSONException {
        HttpURLConnection connection = (HttpURLConnection) new URL(request.getString("url")).openConnection();
        try {
            connection.setRequestMethod(request.getString("method"));
            connection.setInstanceFollowRedirects(request.getBoolean("followRedirects"));
            connection.setConnectTimeout(request.getInt("timeout"));
            connection.setReadTimeout(request.getInt("timeout"));
            JSONObject headers = request.getJSONObject("headers");
            for (Iterator<String> names = headers.keys(); names.hasNext(); ) {
                String name = names.next();
                connection.setRequestProperty(name, headers.getString(name));
            }
            if (request.has("body")) write(request.getJSONArray("body"), connection);
            return answerOf(connection);
        } finally {
            connection.disconnect();
        }
    }

    /**
     * Streams the body, and sends its length first if it is known. Streaming also prevents automatic retries: when a
     * connection breaks, the system would send a body from memory again, and an order would be placed twice.
     */
    private void write(JSONArray pieces, HttpURLConnection connection) throws IOException, JSONException {
        long length = 0;
        for (int index = 0; index < pieces.length() && length >= 0; index++) {
            long size = sizeOf(pieces.getJSONObject(index));
            length = size < 0 ? -1 : length + size;
        }
        if (length < 0) connection.setChunkedStreamingMode(0);
        else connection.setFixedLengthStreamingMode(length);
        connection.setDoOutput(true);
        try (OutputStream output = connection.getOutputStream()) {
            for (int index = 0; index < pieces.length(); index++) {
                try (InputStream input = open(pieces.getJSONObject(index))) {
                    copy(input, output);
                }
            }
        }
    }

    /** Returns a number below zero if the size is unknown, as for a file that another app creates while it is read. */
    private long sizeOf(JSONObject piece) throws IOException, JSONException {
        if (piece.has("text")) return bytesOf(piece).length;
        try (AssetFileDescriptor file = files().openAssetFileDescriptor(uriOf(piece), "r")) {
            return file.getLength();
        }
    }

    private InputStream open(JSONObject piece) throws IOException, JSONException {
        return piece.has("text") ? new ByteArrayInputStream(bytesOf(piece)) : files().openInputStream(uriOf(piece));
    }

    private byte[] bytesOf(JSONObject piece) throws JSONException {
        return piece.getString("text").getBytes(StandardCharsets.UTF_8);
    }

    private Uri uriOf(JSONObject piece) throws JSONException {
        String file = piece.getString("file");
        return file.startsWith("/") ? Uri.fromFile(new File(file)) : Uri.parse(file);
    }

    private ContentResolver files() {
        return getContext().getContentResolver();
    }

    private JSObject answerOf(HttpURLConnection connection) throws IOException {
        int status = connection.getResponseCode();
        ByteArrayOutputStream content = new ByteArrayOutputStream();
        try (InputStream input = status < 400 ? connection.getInputStream() : connection.getErrorStream()) {
            if (input != null) copy(input, content);
        }
        JSObject headers = new JSObject();
        for (Map.Entry<String, List<String>> header : connection.getHeaderFields().entrySet()) {
            // The status line of the response is also in this list, without a name.
            if (header.getKey() != null) headers.put(header.getKey(), TextUtils.join(", ", header.getValue()));
        }
        return new JSObject()
            .put("status", status)
            .put("headers", headers)
            .put("text", new String(content.toByteArray(), StandardCharsets.UTF_8));
    }

    private static void copy(InputStream input, OutputStream output) throws IOException {
        byte[] buffer = new byte[64 * 1024];
        for (int read = input.read(buffer); read >= 0; read = input.read(buffer)) output.write(buffer, 0, read);
    }
}
