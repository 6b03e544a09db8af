#include "net/transport/tls.h"

#include <algorithm>
#include <arpa/inet.h>
#include <openssl/err.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

namespace OrvexNet {

namespace {

constexpr size_t LARGEST_CALL = 1 << 30;

[[noreturn]] void Fail(const std::string& what) {
  std::string message = what;
  while (const unsigned long error = ERR_get_error()) {
    const char* reason = ERR_reason_error_string(error);
    message += std::string(": ") + (reason ? reason : "unknown error");
  }
  throw TlsError(message);
}

void Check(int result, const std::string& what) {
  if (result != 1) Fail(what);
}

}  // namespace

bool IsAddress(const std::string& hostname) {
  in6_addr address;
  return inet_pton(AF_INET, hostname.c_str(), &address) == 1 ||
         inet_pton(AF_INET6, hostname.c_str(), &address) == 1;
}

TlsContext::TlsContext(bool isServer)
    : _isServer(isServer),
      _context(SSL_CTX_new(isServer ? TLS_server_method() : TLS_client_method()), SSL_CTX_free) {
  if (!_context) Fail("TLS can't be used");
  SSL_CTX_set_min_proto_version(_context.get(), TLS1_2_VERSION);
}

Engine::Ptr<TlsContext> TlsContext::ForClients(const std::string& authoritiesFile) {
  ERR_clear_error();
  auto context = Engine::New<TlsContext>(false);
  SSL_CTX* native = context->_context.get();
  SSL_CTX_set_verify(native, SSL_VERIFY_PEER, nullptr);
  if (authoritiesFile.empty()) {
    Check(SSL_CTX_set_default_verify_paths(native), "The system's trusted certificates can't be read");
  } else {
    Check(SSL_CTX_load_verify_file(native, authoritiesFile.c_str()),
          "The trusted certificates can't be read from " + authoritiesFile);
  }
  return context;
}

Engine::Ptr<TlsContext> TlsContext::ForServers(const std::string& certificateFile,
                                               const std::string& keyFile) {
  ERR_clear_error();
  auto context = Engine::New<TlsContext>(true);
  SSL_CTX* native = context->_context.get();
  Check(SSL_CTX_use_certificate_chain_file(native, certificateFile.c_str()),
        "The server's certificate can't be read from " + certificateFile);
  Check(SSL_CTX_use_PrivateKey_file(native, keyFile.c_str(), SSL_FILETYPE_PEM),
        "The key of the server's certificate can't be read from " + keyFile);
  // Nobody resumes a session; unread tickets would turn a client's early close into a reset.
  SSL_CTX_set_num_tickets(native, 0);
  return context;
}

TlsSession::TlsSession(const TlsContext& context, const std::string& hostname)
    : _session(SSL_new(context._context.get()), SSL_free) {
  if (!_session) Fail("A TLS session can't be made");
  SSL_set_bio(_session.get(), BIO_new(BIO_s_mem()), BIO_new(BIO_s_mem()));
  if (context._isServer) {
    SSL_set_accept_state(_session.get());
    return;
  }
  SSL_set_connect_state(_session.get());
  if (IsAddress(hostname)) {
    Check(X509_VERIFY_PARAM_set1_ip_asc(SSL_get0_param(_session.get()), hostname.c_str()), "No such address");
  } else {
    Check(SSL_set1_host(_session.get(), hostname.c_str()), "No such host name");
    SSL_set_tlsext_host_name(_session.get(), hostname.c_str());
  }
}

bool TlsSession::IsDone(int result) {
  if (result > 0) return true;
  const int error = SSL_get_error(_session.get(), result);
  if (error == SSL_ERROR_WANT_READ) return false;
  const long verified = SSL_get_verify_result(_session.get());
  if (verified != X509_V_OK) {
    ERR_clear_error();
    throw TlsError(std::string("The server's certificate is refused: ") +
                   X509_verify_cert_error_string(verified));
  }
  Fail("The TLS connection failed");
}

bool TlsSession::Handshake() {
  ERR_clear_error();
  return IsDone(SSL_do_handshake(_session.get()));
}

std::optional<size_t> TlsSession::Read(std::span<uint8_t> buffer) {
  ERR_clear_error();
  const int count =
      SSL_read(_session.get(), buffer.data(), static_cast<int>(std::min(buffer.size(), LARGEST_CALL)));
  if (count <= 0 && SSL_get_error(_session.get(), count) == SSL_ERROR_ZERO_RETURN) return 0;
  if (!IsDone(count)) return {};
  return count;
}

void TlsSession::Write(std::span<const uint8_t> data) {
  ERR_clear_error();
  while (!data.empty()) {
    const auto size = std::min(data.size(), LARGEST_CALL);
    if (!IsDone(SSL_write(_session.get(), data.data(), static_cast<int>(size))))
      Fail("The TLS connection isn't open");
    data = data.subspan(size);
  }
}

void TlsSession::End() {
  ERR_clear_error();
  SSL_shutdown(_session.get());
}

void TlsSession::TakeIn(std::span<const uint8_t> received) {
  BIO_write(SSL_get_rbio(_session.get()), received.data(), static_cast<int>(received.size()));
}

std::vector<uint8_t> TlsSession::TakeOut() {
  BIO* out = SSL_get_wbio(_session.get());
  std::vector<uint8_t> bytes(BIO_ctrl_pending(out));
  if (!bytes.empty()) BIO_read(out, bytes.data(), static_cast<int>(bytes.size()));
  return bytes;
}

}  // namespace OrvexNet
