#include "net/transport/web_socket.h"

#include <gmock/gmock.h>

#include "net/transport/debug_event_mediator.h"
#include "net/transport/transport_fixture.h"
#include "net/transport/web_socket_handshake.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;
using Bytes = std::vector<uint8_t>;

Bytes ToBytes(std::string_view text) { return Bytes(text.begin(), text.end()); }

struct Agent : IUserAgentProvider {
  std::string UserAgent() const override { return "client/1"; }
};

// The test plays the server, on the other end of a plain connection.
class WebSocketTest : public testing::Test {
 protected:
  Task<Ptr<IWebSocketConnection>> Connect(HttpHeaders headers = {}, std::optional<TimeSpan> keepAlive = {}) {
    const Engine::TaskSource<Ptr<IConnection>> accepted;
    const Listener listener(Transport.Sockets, 0, nullptr, [accepted](const Ptr<IConnection>& connection) {
      accepted.SetResult(connection);
    });
    Port = listener.Port();
    const auto connecting =
        Client.ConnectAsync({"localhost", Port, false, "/chat?x=1", headers}, {}, keepAlive);
    Server = accepted.GetTask().Result();
    Request.clear();
    while (!Request.ends_with("\r\n\r\n")) Request += static_cast<char>(Read(1)[0]);
    return connecting;
  }
  std::string Accept() {
    const size_t key = Request.find("Sec-WebSocket-Key: ") + 19;
    return AcceptValueFor(Request.substr(key, Request.find('\r', key) - key));
  }
  Ptr<IWebSocketConnection> Open(std::optional<TimeSpan> keepAlive = {}) {
    const auto connecting = Connect({}, keepAlive);
    Write(ToBytes(
        "HTTP/1.1 101 Off we go\r\nconnection: upgrade\r\nUPGRADE: WebSocket\r\nSec-WebSocket-Accept: " +
        Accept() + "\r\n\r\n"));
    return connecting.Result();
  }

  Bytes Read(size_t count) {
    Bytes bytes(count);
    Server->ReadAsync(bytes).Result();
    return bytes;
  }
  void Write(const Bytes& bytes) { Server->WriteAsync(bytes).Result(); }
  void WriteFrame(int firstByte, std::string_view payload) {
    Bytes frame = {uint8_t(firstByte), uint8_t(payload.size())};
    frame.insert(frame.end(), payload.begin(), payload.end());
    Write(frame);
  }
  // The first two bytes and the unmasked payload.
  std::pair<Bytes, Bytes> ReadFrame() {
    const Bytes head = Read(2);
    size_t size = head[1] & 0x7F;
    if (size >= 126) {
      const Bytes longer = Read(size == 126 ? 2 : 8);
      size = 0;
      for (const uint8_t byte : longer) size = size << 8 | byte;
    }
    const Bytes key = Read(4);
    Bytes payload = Read(size);
    for (size_t i = 0; i < size; i++) payload[i] ^= key[i % 4];
    return {head, payload};
  }

  TransportFixture Transport;
  Ptr<DebugEventMediator> Mediator = New<DebugEventMediator>();
  WebSocketProtocol Client{Transport.Clients, Transport.Sockets, Mediator, New<Agent>()};
  uint16_t Port = 0;
  Ptr<IConnection> Server;
  std::string Request;
};

TEST_F(WebSocketTest, AsksLikeAWebSocketClient) {
  EXPECT_EQ(AcceptValueFor("dGhlIHNhbXBsZSBub25jZQ=="), "s3pPLMBiTxaQ9kYGzzhZRbK+xOo=");
  std::string url;
  Mediator->Add(
      [&](const Ptr<DebugEvent>& event) {
        if (const auto request = event.As<HttpRequestEvent>()) url = request->Url;
      },
      DebugEventDelivery::Synchronous);
  Open();
  EXPECT_TRUE(Request.starts_with("GET /chat?x=1 HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\n"))
      << Request;
  EXPECT_THAT(Request, testing::HasSubstr("\r\nUser-Agent: client/1\r\n"));
  EXPECT_EQ(url, "ws://localhost:" + std::to_string(Port) + "/chat?x=1");
  static_cast<void>(Connect({{"user-agent", "other"}}));
  EXPECT_THAT(Request, testing::Not(testing::HasSubstr("client/1")));
  EXPECT_THROW(Client.ConnectAsync({"localhost", Port, false, "/ HTTP/1.1\r\nX: y"}).Result(), Engine::Error);
}

TEST_F(WebSocketTest, RefusesOtherAnswers) {
  const std::string upgrade = "HTTP/1.1 101 OK\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n";
  const std::pair<std::string, std::string> CASES[] = {
      {"HTTP/1.0 101 OK\r\n\r\n", "Not an HTTP response."},
      {"HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi",
       "Unexpected response code; expected [101, 101], got 200."},
      {upgrade + "Connection: Upgrade\r\n\r\n", "Multiple values for header \"Connection\"."},
      {upgrade + "\r\n", "Missing value for header \"Sec-WebSocket-Accept\"."},
      {"HTTP/1.1 101 OK\r\nX: " + std::string(70'000, 'x'), "The answer is too long."},
  };
  for (const auto& [answer, expected] : CASES) {
    const auto connecting = Connect();
    static_cast<void>(Server->WriteAsync({reinterpret_cast<const uint8_t*>(answer.data()), answer.size()}));
    try {
      connecting.Result();
      ADD_FAILURE() << expected;
    } catch (const WebSocketProtocolException& error) {
      EXPECT_EQ(error.Code, 1002);
      EXPECT_EQ(Engine::Describe(error.Cause()).find(expected) != std::string::npos, true) << expected;
    }
  }
}

TEST_F(WebSocketTest, CutsLongMessagesIntoFrames) {
  const auto client = Open();
  struct Case {
    size_t Size;
    uint8_t Code;
    std::vector<size_t> Fragments;
  };
  for (const auto& [size, code, fragments] :
       {Case{0, 0x80, {0}}, Case{125, 0xFD, {125}}, Case{126, 0xFE, {126}}, Case{65'535, 0xFE, {65'535}},
        Case{65'536, 0xFF, {65'536}}, Case{65'537, 0xFF, {65'536, 1}}}) {
    const auto sent = client->SendAsync(WebSocketOpcode::Binary, Bytes(size, 'x'));
    for (size_t i = 0; i < fragments.size(); i++) {
      const auto [head, payload] = ReadFrame();
      EXPECT_EQ(head[0], (i == 0 ? 2 : 0) | (i + 1 == fragments.size() ? 0x80 : 0)) << size;
      EXPECT_TRUE(i > 0 || head[1] == code) << size;
      EXPECT_EQ(payload, Bytes(fragments[i], 'x'));
    }
    sent.Result();
  }
  EXPECT_THROW(client->SendAsync(WebSocketOpcode::Ping, Bytes(126)).Result(), WebSocketProtocolException);
}

TEST_F(WebSocketTest, PutsMessagesTogetherAndAnswersPings) {
  const auto client = Open();
  const auto text = client->ReceiveAsync(), binary = client->ReceiveAsync(), close = client->ReceiveAsync();
  WriteFrame(0x01, "He");
  WriteFrame(0x00, "l");
  WriteFrame(0x89, "?");
  EXPECT_EQ(ReadFrame(), std::pair(Bytes({0x8A, 0x81}), ToBytes("?")));
  EXPECT_FALSE(text.IsDone());
  WriteFrame(0x80, "lo");
  WriteFrame(0x82, "\xFF");
  WriteFrame(0x88,
             "\x03\xE8"
             "bye");
  EXPECT_EQ(std::get<std::string>(text.Result()), "Hello");
  EXPECT_EQ(std::get<Bytes>(binary.Result()), Bytes({0xFF}));
  EXPECT_EQ(std::get<WebSocketClose>(close.Result()).Code, 1000);
  EXPECT_EQ(std::get<WebSocketClose>(close.Result()).Reason, "bye");
}

TEST_F(WebSocketTest, ReportsWhatBreaksTheProtocol) {
  struct Case {
    Bytes Sent;
    uint16_t Code;
    bool Recoverable;
  };
  const Case CASES[] = {
      {{0x81, 1, 0xFF}, 1007, true},                          // not UTF-8
      {{0x09, 0}, 1002, true},                                // half a ping
      {{0x80, 0}, 1002, true},                                // goes on with nothing
      {{0x01, 0, 0x81, 0}, 1002, true},                       // begins twice
      {{0x83, 0}, 1002, true},                                // unknown
      {{0x88, 3, 3, 0xE8, 0xFF}, 1007, true},                 // a reason that isn't UTF-8
      {{0x89, 126, 0, 126}, 1009, false},                     // a long ping
      {{0x82, 127, 0, 0, 0, 0, 0x80, 0, 0, 0}, 1009, false},  // 2 GB
      {{0x82, 127, 0xFF, 0, 0, 0, 0, 0, 0, 0}, 1009, false},  // beyond any memory
      {{0x81, 0x81, 0, 0, 0, 0, 'x'}, 1002, false},           // masked
  };
  Ptr<IWebSocketConnection> client;
  for (const auto& [sent, code, recoverable] : CASES) {
    if (!client) client = Open();
    const auto received = client->ReceiveAsync();
    Write(sent);
    try {
      received.Result();
      ADD_FAILURE() << code;
    } catch (const WebSocketProtocolException& error) {
      EXPECT_EQ(error.Code, code);
      EXPECT_EQ(error.Recoverable, recoverable) << error.what();
    }
    if (!recoverable) client = nullptr;
  }
}

TEST_F(WebSocketTest, BreaksOffWhenPingsStayUnanswered) {
  const auto quiet = TimeSpan::FromMinutes(10);
  const auto client = Open(quiet);
  const auto answer = client->ReceiveAsync();
  Transport.LetPass(quiet);
  EXPECT_EQ(ReadFrame().first, Bytes({0x89, 0x80}));
  WriteFrame(0x8A, "");
  WriteFrame(0x81, "here");
  EXPECT_EQ(std::get<std::string>(answer.Result()), "here");

  const auto received = client->ReceiveAsync();
  Transport.LetPass(quiet);
  EXPECT_EQ(ReadFrame().first, Bytes({0x89, 0x80})) << "the answered one is followed by another";
  EXPECT_FALSE(received.IsDone());
  Transport.LetPass(quiet);
  EXPECT_THROW(received.Result(), SocketError);
}

TEST_F(WebSocketTest, ClosingWaitsForTheMessageOnItsWay) {
  const auto client = Open();
  const auto received = client->ReceiveAsync();
  const auto closed = client->CloseAsync(false);
  const auto late = client->ReceiveAsync();
  Transport.Sockets->Delay(TimeSpan::FromMilliseconds(2)).Result();
  EXPECT_FALSE(closed.IsDone());
  WriteFrame(0x81, "last");
  EXPECT_EQ(std::get<std::string>(received.Result()), "last");
  closed.Result();
  EXPECT_THROW(late.Result(), Engine::InvalidOperation);
  EXPECT_THROW(client->CloseAsync(true).Result(), Engine::InvalidOperation);
  EXPECT_THROW(client->SendAsync(WebSocketOpcode::Text, {}).Result(), Engine::InvalidOperation);
}

}  // namespace
}  // namespace OrvexNet
