// Signs certificates for servers on this machine, so that clients can verify them like any other. Clients
// trust it by the setting that names a file of authorities.
#pragma once
#include <memory>
#include <string>
#include <vector>

struct evp_pkey_st;
struct x509_st;

namespace OrvexNet {

class CertificateAuthority {
 public:
  // Makes a new one, with a key that only this object knows.
  CertificateAuthority();

  // Its own certificate, which clients trust, in PEM.
  std::string Certificate() const;

  // In PEM.
  struct ServerIdentity {
    std::string Certificate, Key;
  };
  // For a server with these host names and addresses.
  ServerIdentity Issue(const std::vector<std::string>& hosts) const;
  // Whether clients accept this certificate (PEM) today: not before it counts, nor once it has run out.
  static bool IsOfToday(const std::string& certificate);

 private:
  std::shared_ptr<evp_pkey_st> _key;
  std::shared_ptr<x509_st> _certificate;
};

}  // namespace OrvexNet
