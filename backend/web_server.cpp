#include "backend/web_server.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/log.h"

namespace Backend {

namespace {

constexpr size_t LARGEST_REQUEST = 1 << 20;

// Takes a whole request off the front of what was received; none while it isn't whole.
std::optional<WebRequest> TakeRequest(std::string& received) {
  const size_t end = received.find("\r\n\r\n");
  if (end == received.npos) return std::nullopt;
  const std::vector<std::string> lines = Orvex::Split(std::string_view(received).substr(0, end), '\n');
  int64_t length = 0;
  for (const std::string& line : lines) {
    const size_t colon = line.find(':');
    if (colon == line.npos || !Orvex::EqualsIgnoringCase(line.substr(0, colon), "content-length")) continue;
    length = Orvex::ParseInteger(line.substr(colon + 1)).value_or(-1);
  }
  if (length < 0 || size_t(length) > LARGEST_REQUEST)
    throw Engine::FormatError("The request's length makes no sense.");
  if (received.size() < end + 4 + length) return std::nullopt;

  const std::vector<std::string> words = Orvex::Split(lines.front(), ' ');
  if (words.size() < 3) throw Engine::FormatError("That is no HTTP request.");
  const size_t question = std::min(words[1].find('?'), words[1].size());
  WebRequest request{words[0], words[1].substr(0, question),
                     words[1].substr(std::min(question + 1, words[1].size())),
                     received.substr(end + 4, length)};
  received.erase(0, end + 4 + length);
  return request;
}

std::string ToText(const WebAnswer& answer) {
  return Orvex::Format("HTTP/1.1 {0} {1}\r\nContent-Type: application/json\r\nContent-Length: {2}\r\n\r\n{3}",
                       answer.Status, answer.Status < 400 ? "OK" : "Refused", answer.Body.size(),
                       answer.Body);
}

}  // namespace

WebServer::WebServer(Engine::Ptr<OrvexNet::SocketManager> sockets, uint16_t port,
                     Engine::Ptr<OrvexNet::TlsContext> tls, Handler handler)
    : _listener(std::move(sockets), port, std::move(tls),
                [handler = std::make_shared<const Handler>(std::move(handler))](
                    const Engine::Ptr<OrvexNet::IConnection>& connection) {
                  Serve(connection, handler).Forget();
                }) {}

Engine::Task<> WebServer::Serve(Engine::Ptr<OrvexNet::IConnection> connection,
                                std::shared_ptr<const Handler> handler) {
  std::string received;
  std::vector<uint8_t> buffer(16384);
  try {
    while (received.size() <= 2 * LARGEST_REQUEST) {
      const std::optional<WebRequest> request = TakeRequest(received);
      if (request) {
        const std::string answer = ToText((*handler)(*request));
        const std::vector<uint8_t> bytes(answer.begin(), answer.end());
        const Engine::Task<int32_t> writing = connection->WriteAsync(bytes);
        co_await writing;
      } else {
        const Engine::Task<int32_t> reading = connection->ReadAsync(buffer, 1);
        const int32_t size = co_await reading;
        received.append(buffer.begin(), buffer.begin() + size);
      }
    }
  } catch (const OrvexNet::SocketError&) {
    // The client has gone.
  } catch (const Engine::Cancelled&) {
    // The server ends.
  } catch (const Engine::Error& error) {
    Engine::LogWarning("Backend", std::string("A web client is dropped: ") + error.what());
  }
  connection->CloseAsync(OrvexNet::CloseType::Forced).Forget();
}

}  // namespace Backend
