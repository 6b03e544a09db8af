#include "backend/framework/web_server.h"

#include "backend/framework/silent_clients.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/log.h"

namespace Backend {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr size_t LARGEST_HEAD = 64 << 10;

WebRequest ReadHead(std::string_view head) {
  const std::vector<std::string> lines = Orvex::Split(Orvex::Replace(head, "\r\n", "\n"), '\n');
  const std::vector<std::string> words = Orvex::Split(lines.front(), ' ');
  if (words.size() != 3) throw Engine::FormatError("That is no HTTP request.");
  const size_t question = words[1].find('?');
  WebRequest request{words[0], words[1].substr(0, question)};
  if (question != std::string::npos) request.Query = words[1].substr(question + 1);
  for (size_t i = 1; i < lines.size(); i++) {
    const size_t colon = lines[i].find(':');
    if (colon == std::string::npos) throw Engine::FormatError("A header has no colon.");
    request.Headers.emplace(lines[i].substr(0, colon),
                            std::string(Orvex::Trim(std::string_view(lines[i]).substr(colon + 1))));
  }
  return request;
}

// Takes a whole request off the front of what was received; none while it isn't whole.
std::optional<WebRequest> TakeRequest(std::string& received, const WebServer::BodyLimit& largestBody) {
  const size_t end = received.find("\r\n\r\n");
  if (std::min(end, received.size()) > LARGEST_HEAD) throw Engine::FormatError("The headers are too long.");
  if (end == received.npos) return std::nullopt;
  WebRequest request = ReadHead(std::string_view(received).substr(0, end));
  int64_t length = 0;
  if (const auto given = request.Headers.find("Content-Length"); given != request.Headers.end())
    length = Orvex::ParseInteger(given->second).value_or(-1);
  if (length < 0 || size_t(length) > (largestBody ? largestBody(request) : WebServer::LARGEST_BODY))
    throw Engine::FormatError("The body is too long.");
  if (received.size() < end + 4 + length) return std::nullopt;
  request.Body = received.substr(end + 4, length);
  received.erase(0, end + 4 + length);
  return request;
}

std::vector<uint8_t> ToBytes(const WebAnswer& answer) {
  const size_t size = answer.Body.size();
  std::string headers = answer.Tag.empty() ? "" : "ETag: \"" + answer.Tag + "\"\r\n";
  if (answer.Start > 0)
    headers += Orvex::Format("Content-Range: bytes {0}-{1}/{2}\r\n", answer.Start, size - 1, size);
  const std::string head =
      Orvex::Format("HTTP/1.1 {0} {1}\r\n{2}Content-Type: {3}\r\nContent-Length: {4}\r\n\r\n", answer.Status,
                    answer.Status < 400 ? "OK" : "Refused", headers, answer.Type, size - answer.Start);
  std::vector<uint8_t> bytes(head.begin(), head.end());
  bytes.insert(bytes.end(), answer.Body.begin() + int64_t(answer.Start), answer.Body.end());
  return bytes;
}

// What the client has already isn't sent again.
WebAnswer Confirm(const WebRequest& request, WebAnswer answer) {
  const auto known = request.Headers.find("If-None-Match");
  if (answer.Tag.empty() || known == request.Headers.end() || known->second != "\"" + answer.Tag + "\"") {
    return answer;
  }
  return {.Status = 304, .Tag = std::move(answer.Tag)};
}

// Of a download that has broken off, only the rest is sent. Other ranges are never asked for: they get the whole body.
WebAnswer GoOn(const WebRequest& request, WebAnswer answer) {
  constexpr std::string_view FROM = "bytes=";
  const auto range = request.Headers.find("Range");
  if (answer.Status != 200 || range == request.Headers.end()) return answer;
  const std::string_view asked = range->second;
  if (!asked.starts_with(FROM) || !asked.ends_with('-')) return answer;
  const int64_t start =
      Orvex::ParseInteger(asked.substr(FROM.size(), asked.size() - FROM.size() - 1)).value_or(0);
  if (start <= 0 || start >= int64_t(answer.Body.size())) return answer;
  answer.Status = 206;
  answer.Start = size_t(start);
  return answer;
}

Task<> Talk(Ptr<OrvexNet::IConnection> connection, std::shared_ptr<const WebServer::Handler> handler,
            std::shared_ptr<const WebServer::BodyLimit> largestBody) {
  std::string received;
  std::vector<uint8_t> buffer(16384);
  while (true) {
    const int32_t size = co_await connection->ReadAsync(buffer, 1);
    received.append(buffer.begin(), buffer.begin() + size);
    while (const std::optional<WebRequest> request = TakeRequest(received, *largestBody)) {
      const std::vector<uint8_t> answer = ToBytes(GoOn(*request, Confirm(*request, (*handler)(*request))));
      co_await connection->WriteAsync(answer);
    }
  }
}

Task<> Serve(Ptr<OrvexNet::IConnection> connection, std::shared_ptr<const WebServer::Handler> handler,
             std::shared_ptr<const WebServer::BodyLimit> largestBody) {
  DropWhenSilent(connection);
  try {
    co_await Talk(connection, std::move(handler), std::move(largestBody));
  } catch (const OrvexNet::SocketError&) {
    // The client has gone.
  } catch (const Engine::Cancelled&) {
    // The server has.
  } catch (const Engine::Error& error) {
    Engine::LogWarning("Backend", std::string("A web client is dropped: ") + error.what());
  }
  connection->CloseAsync(OrvexNet::CloseType::Forced).WhenDone([] {});
}

}  // namespace

WebServer::WebServer(Ptr<OrvexNet::SocketManager> sockets, uint16_t port, Ptr<OrvexNet::TlsContext> tls,
                     Handler handler, BodyLimit largestBody)
    : _listener(std::move(sockets), port, std::move(tls),
                [handler = std::make_shared<const Handler>(std::move(handler)),
                 largestBody = std::make_shared<const BodyLimit>(std::move(largestBody))](
                    const Ptr<OrvexNet::IConnection>& connection) {
                  Serve(connection, handler, largestBody).Forget();
                }) {}

}  // namespace Backend
