#include "sdk/data/version.h"

#include <algorithm>
#include <optional>
#include <re2/re2.h>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/error.h"

namespace Kestova {

namespace {

// Takes what the pattern fits off the front of the text.
template <class... Parts>
bool Consume(std::string_view& text, const RE2& pattern, Parts*... parts) {
  re2::StringPiece rest(text.data(), text.size());
  if (!RE2::Consume(&rest, pattern, parts...)) return false;
  text.remove_prefix(text.size() - rest.size());
  return true;
}

// --- Pre-releases: "beta.2" has two parts

std::optional<int32_t> NumberOf(std::string_view part) {
  const std::optional<int64_t> number = Orvex::ParseInteger(part);
  if (!number || *number < 0 || *number > std::numeric_limits<int32_t>::max()) return std::nullopt;
  return int32_t(*number);
}

std::string Clean(const std::string& preRelease) {
  std::vector<std::string> parts = Orvex::Split(preRelease, '.');
  for (std::string& part : parts) {
    if (const auto number = NumberOf(part)) part = std::to_string(*number);
  }
  return Orvex::Join(parts, ".");
}

// Numbers come before words.
std::strong_ordering CompareParts(const std::string& a, const std::string& b) {
  const auto left = NumberOf(a), right = NumberOf(b);
  if (left && right) return *left <=> *right;
  if (left || right) return left ? std::strong_ordering::less : std::strong_ordering::greater;
  return a <=> b;
}

std::strong_ordering ComparePreReleases(const std::string& a, const std::string& b) {
  if (a.empty() || b.empty()) return a.empty() <=> b.empty();
  const std::vector<std::string> left = Orvex::Split(a, '.'), right = Orvex::Split(b, '.');
  return std::lexicographical_compare_three_way(left.begin(), left.end(), right.begin(), right.end(),
                                                CompareParts);
}

[[noreturn]] void Refuse(std::string_view text) {
  throw Engine::ArgumentError("Invalid version string: " + std::string(text));
}

// --- Versions with parts left open, such as "1.2" and "1.x"

struct PartialVersion {
  static PartialVersion Parse(const std::string& text);

  bool IsFull() const { return Major && Minor && Patch; }
  Version Lowest() const { return {Major.value_or(0), Minor.value_or(0), Patch.value_or(0), PreRelease}; }
  // The first that doesn't belong to it any more; none for "*".
  std::optional<Version> End() const {
    if (!Major) return std::nullopt;
    if (!Minor) return Version{*Major + 1};
    return Version{*Major, *Minor + 1};
  }

  std::optional<int32_t> Major, Minor, Patch;
  std::string PreRelease;
};

PartialVersion PartialVersion::Parse(const std::string& text) {
  static const RE2 pattern(
      R"([v=\s]*(\d+|[Xx*])(?:\.(\d+|[Xx*])(?:\.(\d+|[Xx*])(?:-?([0-9A-Za-z\-.]+))?(?:\+[0-9A-Za-z\-.]+)?)?)?)");
  std::string parts[3];
  PartialVersion version;
  if (!RE2::FullMatch(text, pattern, &parts[0], &parts[1], &parts[2], &version.PreRelease)) Refuse(text);
  std::optional<int32_t>* const numbers[] = {&version.Major, &version.Minor, &version.Patch};
  for (size_t i = 0; i < 3; i++) {
    if (parts[i].empty() || parts[i].find_first_of("Xx*") == 0) continue;
    *numbers[i] = NumberOf(parts[i]);
    if (!*numbers[i]) Refuse(text);
  }
  return version;
}

std::optional<PartialVersion> TryParse(const std::string& text) {
  try {
    return PartialVersion::Parse(text);
  } catch (const Engine::ArgumentError&) {
    return std::nullopt;
  }
}

Version EndOfCaret(const PartialVersion& version) {
  if (version.Major.value_or(0) > 0 || !version.Minor) return {version.Major.value_or(0) + 1};
  if (*version.Minor > 0 || !version.Patch) return {0, *version.Minor + 1};
  return {0, 0, *version.Patch + 1};
}

}  // namespace

Version Version::Parse(std::string_view text, Grammar grammar) {
  static const RE2 strict(
      R"(\s*v?(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)(?:-([0-9A-Za-z\-.]+))?(?:\+([0-9A-Za-z\-.]+))?\s*)");
  static const RE2 lenient(
      R"([v=\s]*(\d+)\.(\d+)\.(\d+)(?:-?([0-9A-Za-z\-.]+))?(?:\+([0-9A-Za-z\-.]+))?\s*)");
  const bool isStrict = grammar == Grammar::Strict;
  Version version;
  if (!RE2::FullMatch(re2::StringPiece(text.data(), text.size()), isStrict ? strict : lenient, &version.Major,
                      &version.Minor, &version.Patch, &version.PreRelease, &version.Build)) {
    Refuse(text);
  }
  const std::string clean = version.PreRelease.empty() ? "" : Clean(version.PreRelease);
  if (isStrict && clean != version.PreRelease) {
    throw Engine::ArgumentError("Invalid pre-release version: " + version.PreRelease);
  }
  version.PreRelease = clean;
  version.Written = text;
  return version;
}

std::string Version::ToCleanText() const {
  const std::string preRelease = PreRelease.empty() ? "" : "-" + PreRelease;
  const std::string build = Build.empty() ? "" : "+" + Build;
  return Orvex::Format("{0}.{1}.{2}{3}{4}", Major, Minor, Patch, preRelease, build);
}

std::strong_ordering Version::operator<=>(const Version& other) const {
  if (const auto order = Major <=> other.Major; order != 0) return order;
  if (const auto order = Minor <=> other.Minor; order != 0) return order;
  if (const auto order = Patch <=> other.Patch; order != 0) return order;
  if (const auto order = Build <=> other.Build; order != 0) return order;
  return ComparePreReleases(PreRelease, other.PreRelease);
}

// --- Ranges

VersionRange::VersionRange(std::string_view text) : _text(text) {
  while (true) {
    const size_t end = text.find("||");
    _alternatives.push_back(Parse(text.substr(0, end)));
    if (end == text.npos) break;
    text.remove_prefix(end + 2);
  }
}

auto VersionRange::Parse(std::string_view alternative) -> Comparators {
  std::string_view rest = Orvex::Trim(alternative);
  if (rest.empty()) rest = "*";
  Comparators comparators;
  while (!rest.empty()) {
    if (!ParseShorthand(rest, comparators) && !ParseComparator(rest, comparators)) {
      throw Engine::ArgumentError("Invalid range specification: \"" + std::string(alternative) + "\"");
    }
  }
  return comparators;
}

bool VersionRange::ParseShorthand(std::string_view& text, Comparators& comparators) {
  static const RE2 hyphen(R"(\s*([0-9a-zA-Z\-+.*]+)\s+-\s+([0-9a-zA-Z\-+.*]+)\s*)");
  static const RE2 tildeOrCaret(R"(\s*([~^])\s*([0-9a-zA-Z\-+.*]+)\s*)"),
      open(R"(\s*=?\s*([0-9a-zA-Z\-+.*]+)\s*)");
  using enum Operator;
  const auto add = [&](const PartialVersion& from, Operator type, const std::optional<Version>& end) {
    comparators.push_back({GreaterOrEqual, from.Lowest()});
    if (end) comparators.push_back({type, *end});
    return true;
  };
  std::string first, second;
  std::string_view rest = text;
  if (Consume(rest, hyphen, &first, &second)) {
    const auto from = TryParse(first), to = TryParse(second);
    if (from && to) {
      text = rest;
      return to->IsFull() ? add(*from, LessOrEqual, to->Lowest()) : add(*from, Less, to->End());
    }
  }
  if (Consume(text, tildeOrCaret, &first, &second)) {
    const PartialVersion version = PartialVersion::Parse(second);
    return add(version, Less, first == "^" ? EndOfCaret(version) : version.End());
  }
  rest = text;
  const auto version = Consume(rest, open, &first) ? TryParse(first) : std::nullopt;
  if (!version || version->IsFull()) return false;
  text = rest;
  return add(*version, Less, version->End());
}

bool VersionRange::ParseComparator(std::string_view& text, Comparators& comparators) {
  static const RE2 pattern(R"(\s*([=<>]*)\s*([0-9a-zA-Z\-+.*]+)\s*)");
  static constexpr std::pair<std::string_view, Operator> TYPES[] = {
      {"", Operator::Equal},         {"=", Operator::Equal},   {"<", Operator::Less},
      {"<=", Operator::LessOrEqual}, {">", Operator::Greater}, {">=", Operator::GreaterOrEqual}};
  std::string name, versionText;
  if (!Consume(text, pattern, &name, &versionText)) return false;
  const auto* const type = std::ranges::find(TYPES, name, &std::pair<std::string_view, Operator>::first);
  if (type == std::end(TYPES)) throw Engine::ArgumentError("Invalid comparator type: " + name);

  const PartialVersion version = PartialVersion::Parse(versionText);
  const bool isAboveAll = type->second == Operator::Greater,
             isUpToAll = type->second == Operator::LessOrEqual;
  if (version.IsFull() || !(isAboveAll || isUpToAll)) {
    comparators.push_back({type->second, version.Lowest()});
  } else if (const std::optional<Version> end = version.End()) {
    comparators.push_back({isAboveAll ? Operator::GreaterOrEqual : Operator::Less, *end});
  } else {
    // Nothing is above "*", and all is up to it.
    comparators.push_back({isAboveAll ? Operator::Less : Operator::GreaterOrEqual, Version()});
  }
  return true;
}

bool VersionRange::Comparator::Fits(const Kestova::Version& version) const {
  switch (Type) {
    case Operator::Equal:
      return version == Version;
    case Operator::Less:
      return version < Version;
    case Operator::LessOrEqual:
      return version <= Version;
    case Operator::Greater:
      return version > Version;
    case Operator::GreaterOrEqual:
      return version >= Version;
  }
  return false;
}

std::string VersionRange::Comparator::ToText() const {
  static constexpr const char* NAMES[] = {"=", "<", "<=", ">", ">="};
  return NAMES[size_t(Type)] + Version.ToCleanText();
}

bool VersionRange::IsSatisfied(const Version& version) const {
  const auto namesPreRelease = [&](const Comparator& comparator) {
    const Version& named = comparator.Version;
    return !named.PreRelease.empty() && named.Major == version.Major && named.Minor == version.Minor &&
           named.Patch == version.Patch;
  };
  return std::ranges::any_of(_alternatives, [&](const Comparators& comparators) {
    const bool fits = std::ranges::all_of(comparators, [&](const auto& one) { return one.Fits(version); });
    return fits && (version.PreRelease.empty() || std::ranges::any_of(comparators, namesPreRelease));
  });
}

// --- Several versions, several ranges

bool VersionRange::IsSatisfied(std::string_view version, Version::Grammar grammar) const {
  try {
    return IsSatisfied(Version::Parse(version, grammar));
  } catch (const Engine::ArgumentError&) {
    return false;
  }
}

std::vector<std::string> VersionRange::Satisfying(const std::vector<std::string>& versions,
                                                  Version::Grammar grammar) const {
  std::vector<std::string> fitting;
  for (const std::string& version : versions) {
    if (IsSatisfied(version, grammar)) fitting.push_back(version);
  }
  return fitting;
}

std::optional<std::string> VersionRange::MaxSatisfying(const std::vector<std::string>& versions,
                                                       Version::Grammar grammar) const {
  const std::vector<std::string> fitting = Satisfying(versions, grammar);
  const auto latest = std::ranges::max_element(
      fitting, {}, [&](const std::string& version) { return Version::Parse(version, grammar); });
  return latest == fitting.end() ? std::nullopt : std::optional(*latest);
}

VersionRange::VersionRange(std::vector<Comparators> alternatives) : _alternatives(std::move(alternatives)) {
  std::vector<std::string> texts;
  for (const Comparators& comparators : _alternatives) texts.push_back(TextOf(comparators));
  _text = Orvex::Join(texts, " || ");
}

std::string VersionRange::TextOf(const Comparators& comparators) {
  std::vector<std::string> texts;
  for (const Comparator& comparator : comparators) texts.push_back(comparator.ToText());
  return Orvex::Join(texts, " ");
}

VersionRange VersionRange::Intersect(const VersionRange& other) const {
  std::vector<Comparators> common;
  for (const Comparators& own : _alternatives) {
    for (const Comparators& others : other._alternatives) {
      if (auto both = Intersect(own, others)) common.push_back(std::move(*both));
    }
  }
  return common.empty() ? VersionRange("<0.0.0") : VersionRange(std::move(common));
}

std::optional<VersionRange::Comparators> VersionRange::Intersect(const Comparators& a, const Comparators& b) {
  Comparators all = a;
  all.insert(all.end(), b.begin(), b.end());
  const Comparator *lower = nullptr, *upper = nullptr, *equal = nullptr;
  for (const Comparator& one : all) {
    // Of two with the same version, the one that leaves it out says more.
    const auto isStricter = [&one](const Comparator* known, std::strong_ordering stricter, Operator without) {
      const auto order = known ? one.Version <=> known->Version : stricter;
      return order == stricter || (order == 0 && one.Type == without);
    };
    if (one.IsLower() && isStricter(lower, std::strong_ordering::greater, Operator::Greater)) lower = &one;
    if (one.IsUpper() && isStricter(upper, std::strong_ordering::less, Operator::Less)) upper = &one;
    if (one.Type == Operator::Equal) equal = &one;
  }
  if (equal) {
    const bool fits = std::ranges::all_of(all, [&](const auto& one) { return one.Fits(equal->Version); });
    return fits ? std::optional(Comparators{*equal}) : std::nullopt;
  }
  // Between two that leave out the same version, or that one includes alone, is nothing.
  if (lower && upper) {
    const bool isOne =
        lower->Version == upper->Version && lower->Fits(upper->Version) && upper->Fits(lower->Version);
    if (lower->Version >= upper->Version && !isOne) return std::nullopt;
  }
  Comparators both;
  for (const Comparator* const one : {lower, upper}) {
    if (one) both.push_back(*one);
  }
  return both;
}

std::set<std::set<std::string>> VersionRange::Texts() const {
  std::set<std::set<std::string>> texts;
  for (const Comparators& comparators : _alternatives) {
    std::set<std::string> one;
    for (const Comparator& comparator : comparators) one.insert(comparator.ToText());
    texts.insert(std::move(one));
  }
  return texts;
}

bool VersionRange::operator==(const VersionRange& other) const { return Texts() == other.Texts(); }

}  // namespace Kestova
