// Digests of texts, and bytes as hexadecimal text.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/values/text.h"

namespace Orvex {

struct HashHelper {
  // Two upper-case digits for each byte.
  static std::string ConvertToString(std::span<const uint8_t> bytes);
  // Takes either case. Throws FormatError for anything that isn't whole bytes.
  static std::vector<uint8_t> ConvertFromString(std::string_view text);
};

enum class DigestKind { Md5, Sha1, Sha256 };

// Takes the digest of texts and numbers, each in its invariant form, without keeping them.
class HashWriter {
 public:
  explicit HashWriter(DigestKind kind);
  ~HashWriter();

  void Write(const FormatArgument& value);
  // The digest of all that was written. The writer is done with.
  std::vector<uint8_t> Finish();

  static std::vector<uint8_t> DigestOf(DigestKind kind, std::string_view text);

 private:
  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace Orvex
