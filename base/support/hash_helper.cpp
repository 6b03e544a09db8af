#include "base/support/hash_helper.h"

#include <charconv>
#include <openssl/evp.h>

#include "engine/core/error.h"

namespace Orvex {

std::string HashHelper::ConvertToString(std::span<const uint8_t> bytes) {
  constexpr std::string_view DIGITS = "0123456789ABCDEF";
  std::string text;
  text.reserve(bytes.size() * 2);
  for (const uint8_t byte : bytes) {
    text += DIGITS[byte >> 4];
    text += DIGITS[byte & 15];
  }
  return text;
}

std::vector<uint8_t> HashHelper::ConvertFromString(std::string_view text) {
  std::vector<uint8_t> bytes(text.size() / 2);
  bool isValid = text.size() % 2 == 0;
  for (size_t i = 0; isValid && i < bytes.size(); i++) {
    const char* digits = text.data() + 2 * i;
    isValid = std::from_chars(digits, digits + 2, bytes[i], 16).ptr == digits + 2;
  }
  if (!isValid) throw Engine::FormatError(Format("Failed to parse hash \"{0}\".", text));
  return bytes;
}

struct HashWriter::State {
  EVP_MD_CTX* Context = EVP_MD_CTX_new();
  ~State() { EVP_MD_CTX_free(Context); }
};

HashWriter::HashWriter(DigestKind kind) : _state(std::make_unique<State>()) {
  const EVP_MD* digest = kind == DigestKind::Md5    ? EVP_md5()
                         : kind == DigestKind::Sha1 ? EVP_sha1()
                                                    : EVP_sha256();
  if (EVP_DigestInit_ex(_state->Context, digest, nullptr) != 1)
    throw Engine::Error("The digest is not available.");
}

HashWriter::~HashWriter() = default;

void HashWriter::Write(const FormatArgument& value) {
  const std::string text = value.Text();
  EVP_DigestUpdate(_state->Context, text.data(), text.size());
}

std::vector<uint8_t> HashWriter::Finish() {
  std::vector<uint8_t> digest(EVP_MAX_MD_SIZE);
  unsigned size = 0;
  EVP_DigestFinal_ex(_state->Context, digest.data(), &size);
  digest.resize(size);
  return digest;
}

std::vector<uint8_t> HashWriter::DigestOf(DigestKind kind, std::string_view text) {
  HashWriter writer(kind);
  writer.Write(text);
  return writer.Finish();
}

}  // namespace Orvex
