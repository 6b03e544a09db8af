#include "base/support/guid.h"

#include <openssl/crypto.h>
#include <openssl/rand.h>

#include "base/support/hash_helper.h"
#include "base/values/text.h"

namespace Orvex {

namespace {

constexpr size_t HYPHENS[] = {8, 13, 18, 23};

// Each thread has random numbers of its own, which go with it. Threads that last as long as the process would
// lose them if the library ended at its exit before they do: the system takes back what the library holds.
[[maybe_unused]] const int LIBRARY = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

}  // namespace

std::optional<Guid> Guid::Parse(std::string_view given) {
  std::string text(Trim(given));
  if (text.size() == 38 && text.front() == '{' && text.back() == '}') text = text.substr(1, 36);
  if (text.size() == 36) {
    for (const size_t place : HYPHENS) {
      if (text[place] != '-') return std::nullopt;
    }
    for (size_t i = 4; i-- > 0;) text.erase(HYPHENS[i], 1);
  }
  if (text.size() != 32 || text.find_first_not_of("0123456789abcdefABCDEF") != text.npos) return std::nullopt;
  const std::vector<uint8_t> bytes = HashHelper::ConvertFromString(text);
  Guid guid;
  std::copy(bytes.begin(), bytes.end(), guid.Bytes.begin());
  return guid;
}

Guid Guid::NewGuid() {
  Guid guid;
  if (RAND_bytes(guid.Bytes.data(), guid.Bytes.size()) != 1)
    throw Engine::Error("There is no source of randomness.");
  guid.Bytes[6] = (guid.Bytes[6] & 0x0F) | 0x40;
  guid.Bytes[8] = (guid.Bytes[8] & 0x3F) | 0x80;
  return guid;
}

std::string Guid::ToText() const {
  std::string text = ToLower(HashHelper::ConvertToString(Bytes));
  for (const size_t place : HYPHENS) text.insert(place, "-");
  return text;
}

}  // namespace Orvex
