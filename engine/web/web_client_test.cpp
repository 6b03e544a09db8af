#include "engine/web/web_client.h"

#include <csignal>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include "base/values/units_of_time.h"
#include "engine/core/error.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/test_server.h"

namespace Engine {
namespace {

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

// Answers by the path that is asked for.
void Answer(int socket) {
  const std::string request = TestServer::ReceiveRequest(socket);
  const auto asksFor = [&](std::string_view path) { return request.find(path) < request.find("\r\n"); };
  if (asksFor("/silent")) {
    TestServer::ReceiveRequest(socket);
  } else if (asksFor("/missing")) {
    TestServer::Respond(socket, "404 Not Found", "no such page");
  } else if (asksFor("/broken")) {
    TestServer::Send(socket, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
  } else if (asksFor("/large")) {
    TestServer::Respond(socket, "200 OK", std::string(200'000, 'x'));
  } else if (asksFor("/moved")) {
    TestServer::Respond(socket, "302 Found\r\nLocation: /here\r\nX-Old: 1", "moved");
  } else if (asksFor("/trap")) {
    TestServer::Respond(socket, "302 Found\r\nLocation: file:///etc/passwd", "");
  } else {
    TestServer::Respond(socket, "200 OK\r\nLast-Modified: today\r\nX-Empty:", request);
  }
}

class WebClientTest : public testing::Test {
 protected:
  WebResponse Get(const std::string& path) { return Send({.Url = "http://" + Server.Address() + path}); }
  WebResponse Send(WebRequest request) { return Client.Send(std::move(request)).Result(); }

  TemporaryFolder Folder;
  TestServer Server{&Answer};
  WebClient Client{{.ReadableFolders = {Folder.PathOf("open")}, .BodyLimit = 100'000}};
};

TEST_F(WebClientTest, SendsWhatIsAskedAndBringsTheAnswer) {
  const std::string body("a\0b", 3);
  for (const std::string method : {"GET", "POST", "PUT", "DELETE", "PATCH"}) {
    SCOPED_TRACE(method);
    const std::string sent = method == "GET" ? "" : body;
    const WebResponse response = Send({.Url = "http://" + Server.Address() + "/a?b=c",
                                       .Method = method,
                                       .Headers = {{"User-Agent", "test/1"}, {"X-Nothing", ""}},
                                       .Body = sent});
    EXPECT_EQ(response.Result, WebResult::Success) << response.Error;
    EXPECT_EQ(response.Code, 200);
    EXPECT_EQ(response.Header("last-modified"), "today");
    EXPECT_EQ(response.Header("X-Empty"), "");
    EXPECT_EQ(response.Header("Last"), std::nullopt);
    EXPECT_THAT(response.Body, StartsWith(method + " /a?b=c HTTP/1.1\r\n"));
    EXPECT_THAT(response.Body, HasSubstr("\r\nUser-Agent: test/1\r\n"));
    EXPECT_THAT(response.Body, HasSubstr("\r\nX-Nothing:\r\n"));
    EXPECT_THAT(response.Body, testing::EndsWith("\r\n\r\n" + sent));
  }
  const WebResponse head = Send({.Url = "http://" + Server.Address(), .Method = "HEAD"});
  EXPECT_EQ(head.Header("Last-Modified"), "today");
  EXPECT_EQ(head.Body, "");
}

TEST_F(WebClientTest, TellsWhatWentWrong) {
  EXPECT_EQ(Get("/moved").Header("X-Old"), std::nullopt) << "only the last answer counts";
  EXPECT_THAT(Get("/moved").Body, StartsWith("GET /here "));

  const WebResponse missing = Get("/missing");
  EXPECT_EQ(missing.Result, WebResult::ProtocolError);
  EXPECT_EQ(missing.Code, 404);
  EXPECT_EQ(missing.Error, "HTTP/1.1 404 Not Found");
  EXPECT_EQ(missing.Body, "no such page");

  const std::string server = "http://" + Server.Address();
  const struct {
    WebRequest Request;
    WebResult Result;
  } cases[] = {
      {{.Url = server + "/broken"}, WebResult::ConnectionError},
      {{.Url = server + "/trap"}, WebResult::ConnectionError},
      {{.Url = server + "/silent", .TimeoutSeconds = 0.05}, WebResult::ConnectionError},
      {{.Url = server + "/large"}, WebResult::DataProcessingError},
      {{.Url = server, .DownloadPath = "/dev/null/file"}, WebResult::DataProcessingError},
      {{.Url = "http://127.0.0.1:1/"}, WebResult::ConnectionError},
      {{.Url = "ftp://127.0.0.1/"}, WebResult::ConnectionError},
      {{.Url = "no address"}, WebResult::ConnectionError},
  };
  for (const auto& [request, result] : cases) {
    SCOPED_TRACE(request.Url);
    const WebResponse response = Send(request);
    EXPECT_EQ(response.Result, result);
    EXPECT_EQ(response.Code, 0);
    EXPECT_EQ(response.Body, "");
    EXPECT_NE(response.Error, "");
  }
}

TEST_F(WebClientTest, NoRequestWaitsForAConnectionThatHasDiedMeanwhile) {
  TestServer server([](int socket) {
    TestServer::ReceiveRequest(socket);
    TestServer::Respond(socket, "200 OK", "");
    TestServer::ReceiveRequest(socket);  // is never answered
    TestServer::ReceiveRequest(socket);
  });
  WebClient client{{.LongestIdleSeconds = 1}};
  const WebRequest request{.Url = "http://" + server.Address(), .TimeoutSeconds = 20};
  EXPECT_EQ(client.Send(request).Result().Result, WebResult::Success);
  std::this_thread::sleep_for(std::chrono::milliseconds(2100));
  EXPECT_EQ(client.Send(request).Result().Result, WebResult::Success);
}

TEST_F(WebClientTest, ARequestEndsWhenItIsCancelledOrItsClientGoes) {
  CancellationSource cancellation;
  const WebRequest silent{.Url = "http://" + Server.Address() + "/silent"};
  std::optional<WebClient> other(std::in_place);
  const Task<WebResponse> cancelled = Client.Send(silent, cancellation.Token()), left = other->Send(silent);
  EXPECT_TRUE(Get("/").IsSuccessful()) << "the others go on";
  EXPECT_FALSE(cancelled.IsDone());
  cancellation.Cancel();
  EXPECT_THROW(cancelled.Result(), Cancelled);
  EXPECT_TRUE(Client.Send(silent, cancellation.Token()).IsCancelled());
  EXPECT_FALSE(left.IsDone());
  other.reset();
  EXPECT_TRUE(left.IsCancelled());
}

TEST_F(WebClientTest, ADownloadGoesToItsFile) {
  const std::string path = Folder.PathOf("downloads/bundle");
  const auto progress = std::make_shared<WebProgress>();
  const std::string server = "http://" + Server.Address();
  EXPECT_EQ(Send({.Url = server + "/large", .DownloadPath = path, .Progress = progress}).Body, "");
  EXPECT_EQ(ReadFile(path), std::string(200'000, 'x')) << "what goes to the disk has no limit";
  EXPECT_EQ(progress->Received, 200'000);
  EXPECT_EQ(progress->Expected, 200'000);
  const WebResponse missing = Send({.Url = server + "/missing", .DownloadPath = path});
  EXPECT_EQ(missing.Result, WebResult::ProtocolError);
  EXPECT_EQ(missing.Code, 404);
  EXPECT_EQ(ReadFile(path).size(), 200'000) << "what comes with an error isn't the file";
}

TEST_F(WebClientTest, ReadsFilesOfTheOpenFoldersOnly) {
  Folder.Write("open/a b%20.txt", "text");
  Folder.Write("secret.txt", "secret");
  const std::string open = "file://" + Folder.PathOf("open");
  const WebResponse response = Send({.Url = open + "/a b%20.txt"});
  EXPECT_EQ(response.Code, 200);
  EXPECT_EQ(response.Body, "text");
  for (const std::string& url : {open + "/none", open, open + "/../secret.txt", open + "/../open.txt"}) {
    SCOPED_TRACE(url);
    const WebResponse refused = Send({.Url = url});
    EXPECT_EQ(refused.Result, WebResult::ConnectionError);
    EXPECT_EQ(refused.Error, "Unable to read data");
  }
}

TEST_F(WebClientTest, NoTextBeginsALineOfItsOwnInARequest) {
  const WebRequest cases[] = {{.Method = "GET / HTTP/1.1\r\nX: y"},
                              {.Method = ""},
                              {.Headers = {{"X-Name", "a\r\nCookie: b"}}},
                              {.Headers = {{"X-Name: a\nCookie", "b"}}}};
  for (const WebRequest& request : cases) EXPECT_THROW(Client.Send(request).Forget(), ArgumentError);
}

// A certificate for the loopback address that nobody but its maker vouches for.
class OwnCertificate {
 public:
  OwnCertificate() {
    X509_set_version(_certificate.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(_certificate.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(_certificate.get()), -60);
    X509_gmtime_adj(X509_getm_notAfter(_certificate.get()), Orvex::SECONDS_PER_HOUR);
    X509_set_pubkey(_certificate.get(), _key.get());
    X509_NAME* name = X509_get_subject_name(_certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"), -1,
                               -1, 0);
    X509_set_issuer_name(_certificate.get(), name);
    X509_EXTENSION* address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
    X509_add_ext(_certificate.get(), address, -1);
    X509_EXTENSION_free(address);
    X509_sign(_certificate.get(), _key.get(), EVP_sha256());
    SSL_CTX_use_certificate(_context.get(), _certificate.get());
    SSL_CTX_use_PrivateKey(_context.get(), _key.get());
  }

  void WriteTo(const std::string& path) const {
    const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(path.c_str(), "w"), &std::fclose);
    PEM_write_X509(file.get(), _certificate.get());
  }

  void Answer(int socket) const {
    const std::unique_ptr<SSL, void (*)(SSL*)> connection(SSL_new(_context.get()), &SSL_free);
    SSL_set_fd(connection.get(), socket);
    char request[4096];
    if (SSL_accept(connection.get()) <= 0 || SSL_read(connection.get(), request, sizeof request) <= 0) return;
    const std::string answer =
        Elsewhere.empty() ? "HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\nsecret"
                          : "HTTP/1.1 302 Found\r\nContent-Length: 0\r\nLocation: " + Elsewhere + "\r\n\r\n";
    SSL_write(connection.get(), answer.data(), static_cast<int>(answer.size()));
    SSL_shutdown(connection.get());
  }
  std::string Elsewhere;  // where it sends its clients

 private:
  std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> _key{EVP_EC_gen("P-256"), &EVP_PKEY_free};
  std::unique_ptr<X509, void (*)(X509*)> _certificate{X509_new(), &X509_free};
  std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> _context{SSL_CTX_new(TLS_server_method()), &SSL_CTX_free};
};

TEST(SecureWebTest, TalksOnlyToServersThatProveWhoTheyAre) {
  std::signal(SIGPIPE, SIG_IGN);  // the server's library writes to connections that the client has closed
  const TemporaryFolder folder;
  OwnCertificate certificate;
  certificate.WriteTo(folder.PathOf("authority.pem"));
  TestServer server([&](int socket) { certificate.Answer(socket); });
  const WebRequest request{.Url = "https://" + server.Address()};

  const WebResponse refused = WebClient().Send(request).Result();
  EXPECT_EQ(refused.Result, WebResult::ConnectionError);
  EXPECT_THAT(refused.Error, HasSubstr("certificate"));
  WebClient trusting({.AuthorityFile = folder.PathOf("authority.pem")});
  EXPECT_EQ(trusting.Send(request).Result().Body, "secret");
  const std::string otherName = "https://localhost" + server.Address().substr(9);
  EXPECT_EQ(trusting.Send({.Url = otherName}).Result().Result, WebResult::ConnectionError);

  std::atomic<int> asked = 0;
  TestServer open([&](int socket) {
    asked++;
    TestServer::ReceiveRequest(socket);
  });
  certificate.Elsewhere = "http://" + open.Address();
  EXPECT_EQ(trusting.Send(request).Result().Result, WebResult::ConnectionError);
  EXPECT_EQ(asked, 0) << "it would be told in the clear";
}

}  // namespace
}  // namespace Engine
