// Short numbers that stand for bytes of any length, which may come in pieces: the bytes as one long polynomial, modulo a
// fixed one. Not for secrets.
//
//   RabinFingerprint fingerprint;
//   while (const auto piece = file.Next()) fingerprint.Push(*piece);
//   return fingerprint.Value();
#pragma once
#include <array>
#include <string_view>

#include "engine/core/ptr.h"
#include "sdk/data/polynomial.h"

namespace Kestova {

class RabinFingerprint {
 public:
  // Modulo the kit's own polynomial.
  RabinFingerprint();
  // Its degree lies between 8 and 55, or ArgumentError is thrown. Copies share what it has prepared.
  explicit RabinFingerprint(const Polynomial& modulus);

  void Push(std::string_view bytes);
  void Reset() { _value = 0; }
  int64_t Value() const { return int64_t(_value); }

 private:
  using Table = std::array<uint64_t, 256>;

  int64_t _degree;
  Engine::Ptr<const Table> _table;  // what to add for the coefficients that a further byte pushes out
  uint64_t _value = 0;
};

int64_t Fingerprint(std::string_view bytes);

}  // namespace Kestova
