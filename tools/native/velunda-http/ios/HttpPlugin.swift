import Capacitor
import Foundation

/// Sends a request, and returns the response unchanged. Parts of the request's body can be files.
@objc(VelundaHttpPlugin)
public class HttpPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "VelundaHttpPlugin"
    public let jsName = "VelundaHttp"
    public let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "send", returnType: CAPPluginReturnPromise)
    ]

    /// One session for all requests, so that they share connections. They use no cookies and no cache.
    private let session: URLSession = {
        let configuration = URLSessionConfiguration.ephemeral
        configuration.httpCookieStorage = nil
        configuration.urlCache = nil
        return URLSession(configuration: configuration, delegate: Redirects(), delegateQueue: nil)
    }()

    /// The free activities, see `exchange`. Each activity occupies a thread until its request has finished. With an
    /// activity for every request, a large cart could occupy all threads, and no response could be handled any more.
    private let activities = DispatchSemaphore(value: 8)

    @objc func send(_ call: CAPPluginCall) {
        DispatchQueue.global().async {
            do {
                try self.exchange(call.decode(HttpRequest.self)) { answer in
                    switch answer {
                    case .success(let content): call.resolve(content)
                    case .failure(let error): call.reject(error.localizedDescription)
                    }
                }
            } catch {
                call.reject(error.localizedDescription)
            }
        }
    }

    private func exchange(_ request: HttpRequest, done: @escaping (Result<[String: Any], Error>) -> Void) throws {
        var head = URLRequest(url: request.url, timeoutInterval: request.timeout / 1000)
        head.httpMethod = request.method
        head.allHTTPHeaderFields = request.headers
        let hasFiles = request.body?.contains { $0.file != nil } ?? false
        // a body without files stays in memory, so that typed text is not written to the disk
        let text: Data? = hasFiles ? nil : request.body.map { $0.reduce(into: Data()) { $0 += Data(($1.text ?? "").utf8) } }
        let body = try hasFiles ? request.body.map(Self.write) : nil
        let isFinished = DispatchSemaphore(value: 0)
        let hasActivity = request.method != "GET" && activities.wait(timeout: .now()) == .success
        let finish: @Sendable (Data?, URLResponse?, Error?) -> Void = { [activities] data, response, error in
            isFinished.signal()
            if hasActivity { activities.signal() }
            if let body { try? FileManager.default.removeItem(at: body) }
            guard let response = response as? HTTPURLResponse else {
                return done(.failure(error ?? URLError(.badServerResponse)))
            }
            if let error { return done(.failure(error)) }
            done(
                .success([
                    "status": response.statusCode,
                    "headers": response.allHeaderFields as? [String: Any] ?? [:],
                    "text": String(decoding: data ?? Data(), as: UTF8.self),
                ]))
        }
        let task: URLSessionDataTask =
            body.map { session.uploadTask(with: head, fromFile: $0, completionHandler: finish) }
            ?? text.map { session.uploadTask(with: head, from: $0, completionHandler: finish) }
            ?? session.dataTask(with: head, completionHandler: finish)
        task.taskDescription = request.followRedirects ? Redirects.followed : nil
        task.resume()

        // After the user has left the app, iOS soon cuts off its requests. It waits for an activity up to 30 seconds, and
        // all requests go on meanwhile.
        guard hasActivity else { return }
        ProcessInfo.processInfo.performExpiringActivity(withReason: "Sending a change") { isTimeOver in
            if isTimeOver { isFinished.signal() } else { isFinished.wait() }
        }
    }

    /// Writes the body to one file. The system can send a file of any size, and tells the server its length.
    private static func write(_ pieces: [HttpRequest.Piece]) throws -> URL {
        let body = FileManager.default.temporaryDirectory.appendingPathComponent(UUID().uuidString)
        try Data().write(to: body)
        let output = try FileHandle(forWritingTo: body)
        defer { try? output.close() }
        for piece in pieces {
            if let text = piece.text { try output.write(contentsOf: Data(text.utf8)) }
            if let file = piece.file { try output.write(contentsOf: Data(contentsOf: file, options: .alwaysMapped)) }
        }
        return body
    }
}

private struct HttpRequest: Decodable {
    let method: String
    let url: URL
    let headers: [String: String]
    let body: [Piece]?
    /// The timeout in milliseconds.
    let timeout: Double
    let followRedirects: Bool

    struct Piece: Decodable {
        let text: String?
        let file: URL?
    }
}

private final class Redirects: NSObject, URLSessionTaskDelegate {
    static let followed = "follows redirects"

    func urlSession(
        _ session: URLSession, task: URLSessionTask, willPerformHTTPRedirection response: HTTPURLResponse,
        newRequest request: URLRequest, completionHandler: @escaping (URLRequest?) -> Void
    ) {
        completionHandler(task.taskDescription == Self.followed ? request : nil)
    }
}
