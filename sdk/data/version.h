// Versions such as "1.2.3-beta.2+build", and expressions that say which of them fit: "^1.2", "~1.2.3", "1.x",
// ">=1.2 <2 || 3.0 - 3.4".
#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Kestova {

struct Version {
  // Lenient takes zeros in front, "v" and "=", and a pre-release without its hyphen.
  enum class Grammar { Strict, Lenient };
  // Throws ArgumentError.
  static Version Parse(std::string_view text, Grammar grammar = Grammar::Strict);
  std::string ToText() const;

  // Pre-releases come before their release. The build counts, too.
  std::strong_ordering operator<=>(const Version& other) const;
  bool operator==(const Version& other) const { return *this <=> other == 0; }

  int32_t Major = 0, Minor = 0, Patch = 0;
  std::string PreRelease = {}, Build = {};
};

class VersionRange {
 public:
  // Throws ArgumentError.
  explicit VersionRange(std::string_view text);

  // A pre-release fits only where the expression names one of the same release.
  bool IsSatisfied(const Version& version) const;

 private:
  enum class Operator { Equal, Less, LessOrEqual, Greater, GreaterOrEqual };
  struct Comparator {
    bool Fits(const Version& version) const;
    Operator Type;
    Kestova::Version Version;
  };
  using Comparators = std::vector<Comparator>;

  static Comparators Parse(std::string_view alternative);
  static bool ParseShorthand(std::string_view& text, Comparators& comparators);
  static bool ParseComparator(std::string_view& text, Comparators& comparators);

  std::vector<Comparators> _alternatives;  // one of them must hold, with all its parts
};

}  // namespace Kestova
