// Polynomials whose coefficients are 0 and 1, of any degree. A sum has the terms that only one of them has, and is the
// difference, too. Bit i of a number stands for x^i.
#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <vector>

namespace Kestova {

class Polynomial {
 public:
  Polynomial() = default;
  explicit Polynomial(uint64_t bits);

  // -1 without any term.
  int64_t Degree() const;
  bool IsEmpty() const { return _words.empty(); }
  bool HasDegree(int64_t degree) const;
  // The lowest 64 coefficients.
  uint64_t ToBits() const { return _words.empty() ? 0 : _words[0]; }
  // "1F"; "0" without any term.
  std::string ToHex() const;
  // "x^3 + x^1 + 1"
  std::string ToText() const;

  Polynomial operator+(const Polynomial& other) const;
  Polynomial operator*(const Polynomial& other) const;
  // What a division leaves. A division by nothing leaves everything.
  Polynomial operator%(const Polynomial& divisor) const;
  Polynomial operator&(const Polynomial& other) const;
  Polynomial operator|(const Polynomial& other) const;
  Polynomial operator<<(int64_t degrees) const;
  static Polynomial GreatestCommonDivisor(Polynomial a, Polynomial b);

  // As the numbers that their bits make.
  std::strong_ordering operator<=>(const Polynomial& other) const;
  bool operator==(const Polynomial& other) const = default;

 private:
  template <class Combine>
  static Polynomial Combined(const Polynomial& a, const Polynomial& b, Combine combine);
  void Trim();

  std::vector<uint64_t> _words;  // the lowest first; the last one isn't 0
};

}  // namespace Kestova
