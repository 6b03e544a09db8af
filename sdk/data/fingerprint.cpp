#include "sdk/data/fingerprint.h"

#include "engine/core/error.h"

namespace Kestova {

namespace {

constexpr int64_t BYTE = 8;

const RabinFingerprint& OfKit() {
  static const RabinFingerprint fingerprint(Polynomial(0x25668C2632E6DD));
  return fingerprint;
}

}  // namespace

RabinFingerprint::RabinFingerprint() : RabinFingerprint(OfKit()) {}

RabinFingerprint::RabinFingerprint(const Polynomial& modulus) : _degree(modulus.Degree()) {
  constexpr int64_t HIGHEST = 55;
  if (_degree < BYTE || _degree > HIGHEST)
    throw Engine::ArgumentError("Fingerprints can't be made modulo " + modulus.ToText() + ".");
  const auto table = Engine::New<Table>();
  for (size_t i = 0; i < table->size(); i++) {
    const Polynomial pushedOut = Polynomial(i) << _degree;
    (*table)[i] = (pushedOut + pushedOut % modulus).ToBits();
  }
  _table = table;
}

void RabinFingerprint::Push(std::string_view bytes) {
  for (const char byte : bytes) {
    const uint64_t pushedOut = _value >> (_degree - BYTE);
    _value = (_value << BYTE | static_cast<uint8_t>(byte)) ^ (*_table)[pushedOut];
  }
}

int64_t Fingerprint(std::string_view bytes) {
  RabinFingerprint fingerprint;
  fingerprint.Push(bytes);
  return fingerprint.Value();
}

}  // namespace Kestova
