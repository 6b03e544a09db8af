// Encrypts texts so that nobody without the key can read them, or change them unnoticed (AES-256-GCM). Any
// thread.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Orvex {

class AuthenticatedCipher {
 public:
  static constexpr size_t KEY_SIZE = 32;

  // Takes the key as 64 hexadecimal digits. Throws FormatError for anything else, without showing it.
  explicit AuthenticatedCipher(std::string_view key);

  // Differs each time, also for the same text.
  std::string Encrypt(std::string_view text) const;
  // None when the bytes were encrypted with another key, or changed since.
  std::optional<std::string> Decrypt(std::string_view encrypted) const;

 private:
  std::vector<uint8_t> _key;
};

}  // namespace Orvex
