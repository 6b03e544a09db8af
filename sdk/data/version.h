// Versions such as "1.2.3-beta.2+build", and expressions that say which of them fit: "^1.2", "~1.2.3", "1.x",
// ">=1.2 <2 || 3.0 - 3.4".
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Kestova {

struct Version {
  // Lenient takes zeros in front, "=", and a pre-release without its hyphen.
  enum class Grammar { Strict, Lenient };
  // Throws ArgumentError.
  static Version Parse(std::string_view text, Grammar grammar = Grammar::Strict);
  // As it was written; one that was not is "1.2.3-beta.2+build".
  std::string ToText() const { return Written.empty() ? ToCleanText() : Written; }
  std::string ToCleanText() const;

  // By the first number alone.
  bool IsCompatibleWith(const Version& other) const { return Major == other.Major; }

  // The build counts before the pre-release. Pre-releases come before their release.
  std::strong_ordering operator<=>(const Version& other) const;
  bool operator==(const Version& other) const { return *this <=> other == 0; }

  int32_t Major = 0, Minor = 0, Patch = 0;
  std::string PreRelease = {}, Build = {};
  std::string Written = {};  // empty unless it was parsed
};

class VersionRange {
 public:
  // Throws ArgumentError.
  explicit VersionRange(std::string_view text);

  // A pre-release fits only where the expression names one of the same release.
  bool IsSatisfied(const Version& version) const;
  // No version, no fit.
  bool IsSatisfied(std::string_view version, Version::Grammar grammar = Version::Grammar::Strict) const;
  // Those that fit, in their order, as they are written.
  std::vector<std::string> Satisfying(const std::vector<std::string>& versions,
                                      Version::Grammar grammar = Version::Grammar::Strict) const;
  // The latest that fits, or none.
  std::optional<std::string> MaxSatisfying(const std::vector<std::string>& versions,
                                           Version::Grammar grammar = Version::Grammar::Strict) const;

  // What fits both. When nothing can, it is "<0.0.0".
  VersionRange Intersect(const VersionRange& other) const;
  // As it was given; an intersection by its comparisons, ">=1.2.0 <2.0.0 || =3.0.0".
  const std::string& ToText() const { return _text; }
  // The same comparisons, in any order.
  bool operator==(const VersionRange& other) const;

 private:
  enum class Operator { Equal, Less, LessOrEqual, Greater, GreaterOrEqual };
  struct Comparator {
    bool Fits(const Version& version) const;
    bool IsLower() const { return Type == Operator::Greater || Type == Operator::GreaterOrEqual; }
    bool IsUpper() const { return Type == Operator::Less || Type == Operator::LessOrEqual; }
    std::string ToText() const;
    Operator Type;
    Kestova::Version Version;
  };
  using Comparators = std::vector<Comparator>;

  VersionRange(std::vector<Comparators> alternatives);
  // None when nothing can fit.
  static std::optional<Comparators> Intersect(const Comparators& a, const Comparators& b);
  static std::string TextOf(const Comparators& comparators);
  std::set<std::set<std::string>> Texts() const;
  static Comparators Parse(std::string_view alternative);
  static bool ParseShorthand(std::string_view& text, Comparators& comparators);
  static bool ParseComparator(std::string_view& text, Comparators& comparators);

  std::string _text;
  std::vector<Comparators> _alternatives;  // one of them must hold, with all its parts
};

}  // namespace Kestova
