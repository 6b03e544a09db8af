/*
 * Makes the HTTP exchange that turns a fresh connection into a WebSocket. ShakeHands sends one GET
 * request with a random key, reads the answer, and accepts it only with status 101, the two
 * upgrade headers and the value that AcceptValueFor derives from the key. The path and headers are
 * checked before a byte is sent, and the size of the answer is limited. After a success, the next
 * byte to read is the first of the first frame.
 */
#include "net/transport/web_socket_handshake.h"

#include <algorithm>
#include <charconv>
#include <openssl/rand.h>

#include "base/support/base64.h"
#include "base/support/hash_helper.h"
#include "base/values/text.h"
#include "engine/core/contains.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::EqualsIgnoringCase;
using Orvex::Format;

namespace {

// A server that says more before its first message isn't one that we know.
constexpr size_t LARGEST_HEAD = 64 * 1024;
constexpr size_t LARGEST_BODY = 1024 * 1024;

struct Answer {
  int64_t Status = 0;
  HttpHeaders Headers;
  std::optional<std::vector<uint8_t>> Body;
};

// The 16 random bytes make 24 characters of Base64. A new key for each handshake ties the answer
// to this request.
std::string NewKey() {
  uint8_t key[16];
  if (RAND_bytes(key, sizeof key) != 1) throw Engine::InvalidOperation("No random numbers are left.");
  return Orvex::ToBase64(key);
}

// Takes digits only: "101" gives 101, while an empty text, "-1", "+5", "12a" and a number too
// large for 64 bits give none. So a result is never negative, which ReadAnswer relies on.
std::optional<int64_t> ToNumber(std::string_view text) {
  int64_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool isPlain =
      !text.empty() && text[0] != '-' && end == text.data() + text.size() && error == std::errc();
  return isPlain ? std::optional(number) : std::nullopt;
}

// A line break in a header would let its author write further headers, or a second request.
void CheckPlain(const std::string& text, const char* parameter) {
  // The cast matters where char is signed: bytes from 0x80 on, as in UTF-8, would be negative and
  // count as control characters.
  if (std::ranges::any_of(text, [](char c) { return static_cast<uint8_t>(c) < ' ' && c != '\t'; })) {
    throw Engine::ArgumentError(Format("Control characters can't be sent. (Parameter '{0}')", parameter));
  }
}

HttpHeaders MakeHeaders(const WebSocketAddress& address, const std::string& key,
                        const std::string& userAgent) {
  HttpHeaders headers = {{"Host", address.Host},
                         {"Connection", "Upgrade"},
                         {"Upgrade", "websocket"},
                         {"Sec-WebSocket-Version", "13"},
                         {"Sec-WebSocket-Key", key}};
  headers.insert(headers.end(), address.Headers.begin(), address.Headers.end());
  // A user agent among the caller's headers, in whatever case its name is written, takes the place
  // of the provider's.
  const bool hasUserAgent = std::ranges::any_of(
      address.Headers, [](const auto& header) { return EqualsIgnoringCase(header.first, "User-Agent"); });
  if (!hasUserAgent && !userAgent.empty()) headers.emplace_back("User-Agent", userAgent);
  return headers;
}

std::string MakeRequest(const std::string& path, const HttpHeaders& headers) {
  CheckPlain(path, "path");
  // Blanks separate the parts of the request line, so one in the path would end it early.
  if (Engine::Contains(path, ' '))
    throw Engine::ArgumentError("The path contains a blank. (Parameter 'path')");
  std::string request = "GET " + path + " HTTP/1.1\r\n";
  for (const auto& [name, value] : headers) {
    CheckPlain(name + value, "headers");
    request += name + ": " + value + "\r\n";
  }
  return request + "\r\n";
}

// Up to an empty line. Byte by byte, since what follows may be the first message.
Task<std::vector<std::string>> ReadHead(Ptr<IConnection> connection) {
  // Each line break opens a new line, so the result ends with the empty one: a status line and one
  // header come back as three lines. ParseHead counts on there being at least one.
  std::vector<std::string> lines(1);
  uint8_t byte = 0;
  for (size_t count = 0; count < LARGEST_HEAD; count++) {
    co_await connection->ReadAsync({&byte, 1});
    std::string& line = lines.back();
    line += static_cast<char>(byte);
    if (!line.ends_with("\r\n")) continue;
    line.resize(line.size() - 2);
    if (line.empty()) co_return lines;
    lines.emplace_back();
  }
  throw WebSocketHandshakeError("The answer is too long.");
}

Answer ParseHead(const std::vector<std::string>& lines) {
  constexpr std::string_view VERSION = "HTTP/1.1 ";
  if (!lines[0].starts_with(VERSION)) throw WebSocketHandshakeError("Not an HTTP response.");
  // In "HTTP/1.1 101 Switching Protocols" the next blank is at 12, so three characters from 9 on
  // are taken. Without that blank, find gives npos and substr runs to the end of the line.
  const std::string code =
      lines[0].substr(VERSION.size(), lines[0].find(' ', VERSION.size()) - VERSION.size());
  const std::optional<int64_t> status = ToNumber(code);
  if (!status) throw Engine::FormatError("The status of the response is no number: " + code);
  Answer answer{.Status = *status};
  for (size_t i = 1; i + 1 < lines.size(); i++) {
    // Here min turns npos into the end of the line, so a line without a colon becomes a name with
    // an empty value, and so does a name with nothing after its colon.
    const size_t colon = std::min(lines[i].find(':'), lines[i].size());
    const size_t value = std::min(lines[i].find_first_not_of(" \t", colon + 1), lines[i].size());
    answer.Headers.emplace_back(lines[i].substr(0, colon), lines[i].substr(value));
  }
  return answer;
}

std::vector<std::string> ValuesOf(const HttpHeaders& headers, const char* name) {
  std::vector<std::string> values;
  for (const auto& [known, value] : headers) {
    if (EqualsIgnoringCase(known, name)) values.push_back(value);
  }
  return values;
}

Task<Answer> ReadAnswer(Ptr<IConnection> connection) {
  Answer answer = ParseHead(co_await ReadHead(connection));
  const std::vector<std::string> lengths = ValuesOf(answer.Headers, "Content-Length");
  const std::optional<int64_t> length = lengths.size() == 1 ? ToNumber(lengths[0]) : std::nullopt;
  // Without exactly one readable length, the body isn't read and stays none; a length of 0 gives
  // an empty body.
  if (!length) co_return answer;
  // Must come before memory is taken. The cast loses nothing, as ToNumber gives no negative
  // numbers.
  if (static_cast<size_t>(*length) > LARGEST_BODY) throw WebSocketHandshakeError("The answer is too long.");
  answer.Body.emplace(*length);
  co_await connection->ReadAsync(*answer.Body);
  co_return answer;
}

void CheckHeader(const Answer& answer, const char* name, const std::string& expected, bool ignoresCase) {
  const std::vector<std::string> values = ValuesOf(answer.Headers, name);
  if (values.empty()) throw WebSocketHandshakeError(Format("Missing value for header \"{0}\".", name));
  if (values.size() > 1) throw WebSocketHandshakeError(Format("Multiple values for header \"{0}\".", name));
  if (ignoresCase ? EqualsIgnoringCase(values[0], expected) : values[0] == expected) return;
  throw WebSocketHandshakeError(Format("Unexpected value for header \"{0}\"; expected \"{1}\", got \"{2}\".",
                                       name, expected, values[0]));
}

void Check(const Answer& answer, const std::string& key) {
  if (answer.Status != 101) {
    throw WebSocketHandshakeError(
        Format("Unexpected response code; expected [{0}, {1}], got {2}.", 101, 101, answer.Status));
  }
  CheckHeader(answer, "Connection", "Upgrade", true);
  CheckHeader(answer, "Upgrade", "websocket", true);
  // Compared exactly, since upper and lower case differ in Base64.
  CheckHeader(answer, "Sec-WebSocket-Accept", AcceptValueFor(key), false);
}

std::string UrlOf(const WebSocketAddress& address) {
  // Only the scheme's own port is left out: wss with 443 and ws with 80, whereas wss with 80 gets
  // ":80".
  const bool isUsual = address.Port == (address.Secure ? 443 : 80);
  return (address.Secure ? "wss://" : "ws://") + address.Host +
         (isUsual ? "" : ":" + std::to_string(address.Port)) + address.Path;
}

void PostRequest(const WebSocketTrace& trace, const WebSocketAddress& address, const HttpHeaders& headers) {
  HttpRequestEvent event;
  event.Method = "GET";
  event.Url = UrlOf(address);
  for (const auto& [name, value] : headers) event.Headers[name] = value;
  trace.Post(std::move(event));
}

void PostAnswer(const WebSocketTrace& trace, const Answer& answer) {
  HttpResponseEvent event;
  event.Status = answer.Status;
  for (const auto& [name, value] : answer.Headers) event.Headers[name] = value;
  event.Body = answer.Body;
  event.Size = answer.Body ? answer.Body->size() : 0;
  // Head and body have both been read by now, so one time serves for both.
  event.HeaderDelta = event.BodyDelta = trace.Delta();
  trace.Post(std::move(event));
}

}  // namespace

std::string AcceptValueFor(const std::string& key) {
  // The key goes in as its Base64 text, not as the 16 bytes behind it. The suffix is the one that
  // the WebSocket standard fixes, so both sides reach the same digest.
  return Orvex::ToBase64(
      Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha1, key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11"));
}

Task<> ShakeHands(Ptr<IConnection> connection, WebSocketAddress address, std::string userAgent,
                  WebSocketTrace trace) {
  const std::string key = NewKey();
  const HttpHeaders headers = MakeHeaders(address, key, userAgent);
  // Throws on text that can't be sent, before anything is traced or written.
  const std::string request = MakeRequest(address.Path, headers);
  if (trace.IsWatched()) PostRequest(trace, address, headers);
  co_await connection->WriteAsync({reinterpret_cast<const uint8_t*>(request.data()), request.size()});
  const Answer answer = co_await ReadAnswer(connection);
  // Comes before the check, so that a refused answer shows up in the trace too.
  if (trace.IsWatched()) PostAnswer(trace, answer);
  Check(answer, key);
}

}  // namespace OrvexNet
