#include "sdk/data/polynomial.h"

#include <algorithm>
#include <bit>

namespace Kestova {

namespace {

constexpr int64_t BITS = 64;

uint64_t WordAt(const std::vector<uint64_t>& words, size_t place) {
  return place < words.size() ? words[place] : 0;
}

}  // namespace

Polynomial::Polynomial(uint64_t bits) : _words{bits} { Trim(); }

void Polynomial::Trim() {
  while (!_words.empty() && _words.back() == 0) _words.pop_back();
}

int64_t Polynomial::Degree() const {
  return _words.empty() ? -1 : int64_t(_words.size()) * BITS - 1 - std::countl_zero(_words.back());
}

bool Polynomial::HasDegree(int64_t degree) const {
  return degree >= 0 && (WordAt(_words, size_t(degree / BITS)) >> (degree % BITS) & 1);
}

std::string Polynomial::ToHex() const {
  constexpr const char* DIGITS = "0123456789ABCDEF";
  std::string text;
  for (int64_t digit = std::max<int64_t>(Degree(), 0) / 4; digit >= 0; digit--)
    text += DIGITS[WordAt(_words, size_t(digit / 16)) >> (digit % 16 * 4) & 15];
  return text;
}

std::string Polynomial::ToText() const {
  std::string text;
  for (int64_t degree = Degree(); degree >= 0; degree--) {
    if (!HasDegree(degree)) continue;
    if (!text.empty()) text += " + ";
    text += degree == 0 ? "1" : "x^" + std::to_string(degree);
  }
  return text;
}

template <class Combine>
Polynomial Polynomial::Combined(const Polynomial& a, const Polynomial& b, Combine combine) {
  Polynomial result;
  for (size_t i = 0; i < std::max(a._words.size(), b._words.size()); i++)
    result._words.push_back(combine(WordAt(a._words, i), WordAt(b._words, i)));
  result.Trim();
  return result;
}

Polynomial Polynomial::operator+(const Polynomial& other) const {
  return Combined(*this, other, [](uint64_t a, uint64_t b) { return a ^ b; });
}
Polynomial Polynomial::operator&(const Polynomial& other) const {
  return Combined(*this, other, [](uint64_t a, uint64_t b) { return a & b; });
}
Polynomial Polynomial::operator|(const Polynomial& other) const {
  return Combined(*this, other, [](uint64_t a, uint64_t b) { return a | b; });
}

Polynomial Polynomial::operator<<(int64_t degrees) const {
  Polynomial result;
  if (IsEmpty()) return result;
  const int64_t bits = degrees % BITS;
  result._words.assign(size_t(degrees / BITS), 0);
  uint64_t carried = 0;
  for (const uint64_t word : _words) {
    result._words.push_back(word << bits | carried);
    carried = bits == 0 ? 0 : word >> (BITS - bits);
  }
  result._words.push_back(carried);
  result.Trim();
  return result;
}

Polynomial Polynomial::operator*(const Polynomial& other) const {
  Polynomial result;
  for (int64_t degree = 0; degree <= other.Degree(); degree++) {
    if (other.HasDegree(degree)) result = result + (*this << degree);
  }
  return result;
}

Polynomial Polynomial::operator%(const Polynomial& divisor) const {
  Polynomial rest = *this;
  if (divisor.IsEmpty()) return rest;
  while (rest.Degree() >= divisor.Degree()) rest = rest + (divisor << (rest.Degree() - divisor.Degree()));
  return rest;
}

Polynomial Polynomial::GreatestCommonDivisor(Polynomial a, Polynomial b) {
  while (!b.IsEmpty()) a = std::exchange(b, a % b);
  return a;
}

std::strong_ordering Polynomial::operator<=>(const Polynomial& other) const {
  if (const auto order = _words.size() <=> other._words.size(); order != 0) return order;
  return std::lexicographical_compare_three_way(_words.rbegin(), _words.rend(), other._words.rbegin(),
                                                other._words.rend());
}

}  // namespace Kestova
