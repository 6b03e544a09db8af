#include "net/transport/certificate_authority.h"

#include <openssl/ec.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>

#include "base/support/guid.h"
#include "base/values/units_of_time.h"
#include "net/transport/tls.h"

namespace OrvexNet {

namespace {

constexpr long LIFETIME = 10 * 365 * Orvex::SECONDS_PER_DAY;

using Key = std::shared_ptr<EVP_PKEY>;
using Signed = std::shared_ptr<X509>;

void Check(bool succeeded) {
  if (!succeeded) throw TlsError("A certificate can't be made.");
}

Key MakeKey() {
  Key key(EVP_EC_gen("P-256"), EVP_PKEY_free);
  Check(key != nullptr);
  return key;
}

void AddExtension(X509* certificate, int kind, const std::string& value) {
  const std::unique_ptr<X509_EXTENSION, decltype(&X509_EXTENSION_free)> extension(
      X509V3_EXT_conf_nid(nullptr, nullptr, kind, value.c_str()), X509_EXTENSION_free);
  Check(extension && X509_add_ext(certificate, extension.get(), -1));
}

// Not signed yet, and without an issuer.
Signed MakeCertificate(const Key& key, const std::string& name) {
  Signed certificate(X509_new(), X509_free);
  Check(certificate != nullptr);
  uint64_t serial = 0;
  Check(RAND_bytes(reinterpret_cast<unsigned char*>(&serial), sizeof serial) == 1);
  X509_set_version(certificate.get(), 2);
  ASN1_INTEGER_set_uint64(X509_get_serialNumber(certificate.get()), serial >> 1 | 1);
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -Orvex::SECONDS_PER_DAY);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), LIFETIME);
  X509_set_pubkey(certificate.get(), key.get());
  X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate.get()), "CN", MBSTRING_UTF8,
                             reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
  return certificate;
}

template <class Write>
std::string ToPem(Write write) {
  const std::unique_ptr<BIO, decltype(&BIO_free)> memory(BIO_new(BIO_s_mem()), BIO_free);
  Check(memory && write(memory.get()));
  char* text = nullptr;
  const long size = BIO_get_mem_data(memory.get(), &text);
  return {text, static_cast<size_t>(size)};
}

std::string ToPem(const Signed& certificate) {
  return ToPem([&](BIO* out) { return PEM_write_bio_X509(out, certificate.get()); });
}

std::string AlternativeNames(const std::vector<std::string>& hosts) {
  std::string names;
  for (const std::string& host : hosts) {
    names += (names.empty() ? "" : ",") + std::string(IsAddress(host) ? "IP:" : "DNS:") + host;
  }
  return names;
}

}  // namespace

// Each has a name of its own, so that a client who trusts another one says that this one is unknown.
CertificateAuthority::CertificateAuthority()
    : _key(MakeKey()),
      _certificate(MakeCertificate(_key, "Local authority " + Orvex::Guid::NewGuid().ToText())) {
  X509_set_issuer_name(_certificate.get(), X509_get_subject_name(_certificate.get()));
  AddExtension(_certificate.get(), NID_basic_constraints, "critical,CA:TRUE");
  AddExtension(_certificate.get(), NID_key_usage, "critical,keyCertSign");
  Check(X509_sign(_certificate.get(), _key.get(), EVP_sha256()));
}

std::string CertificateAuthority::Certificate() const { return ToPem(_certificate); }

CertificateAuthority::ServerIdentity CertificateAuthority::Issue(
    const std::vector<std::string>& hosts) const {
  const Key key = MakeKey();
  const Signed certificate = MakeCertificate(key, "Local server");
  X509_set_issuer_name(certificate.get(), X509_get_subject_name(_certificate.get()));
  AddExtension(certificate.get(), NID_subject_alt_name, AlternativeNames(hosts));
  Check(X509_sign(certificate.get(), _key.get(), EVP_sha256()));
  return {ToPem(certificate), ToPem([&](BIO* out) {
            return PEM_write_bio_PrivateKey(out, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
          })};
}

bool CertificateAuthority::IsOfToday(const std::string& certificate) {
  const std::unique_ptr<BIO, decltype(&BIO_free)> text(
      BIO_new_mem_buf(certificate.data(), static_cast<int>(certificate.size())), BIO_free);
  const Signed read(text ? PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr) : nullptr, X509_free);
  return read && X509_cmp_current_time(X509_get0_notBefore(read.get())) < 0 &&
         X509_cmp_current_time(X509_get0_notAfter(read.get())) > 0;
}

}  // namespace OrvexNet
