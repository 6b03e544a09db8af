// The loader's operations on texts with places to fill.
#include <set>

#include "base/localisation/dynamic_text.h"
#include "base/values/text.h"
#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

// How many different places a text has, as "{0}" and "{0:N0}" are two.
int32_t CountPlaces(std::string_view text) {
  std::set<std::string_view> places;
  // The search goes from one opening brace to the next: "{0} and {1}, {0}" leaves "{0}" and "{1}"
  // in the set, so the count is 2. The views point into the text and live no longer than this
  // call.
  for (size_t start = text.find('{'); start != text.npos; start = text.find('{', start)) {
    const size_t end = text.find('}', start);
    // A place that never closes isn't counted, so "{0} {9}{0:" has two.
    if (end == text.npos) break;
    places.insert(text.substr(start, end + 1 - start));
    start = end;
  }
  return static_cast<int32_t>(places.size());
}

// The text of an argument that is a key; other arguments as they are.
std::string TextOfArgument(const std::string& argument) {
  std::string text = Localize(argument);
  // Localize answers an unknown key with the key in brackets, so "5" comes back as "[5]", which
  // contains "5", and the plain argument is used.
  return Engine::Contains(text, argument) ? argument : text;
}

}  // namespace

std::string LocalizationLoader::ReplaceLocKeysWithData(
    std::string text, const std::unordered_map<std::string, std::string>& dataLookup) {
  // One pass for each place of the first text, so that values which refer to each other come to an end.
  for (size_t passes = Orvex::DynamicText::GetVariablesFromString(text).size(); passes > 0; passes--) {
    text = Orvex::ReplaceWords(text, "${", "}", [&](const std::string& name) {
      // Only the name in the text is put in lower case, so the keys of dataLookup must already be:
      // "${Name}" looks for "name".
      const auto value = dataLookup.find(Orvex::ToLower(name));
      return value == dataLookup.end() ? INVALID_STRING : value->second;
    });
  }
  return text;
}

std::string LocalizationLoader::ReplaceLocArgWithVariables(
    const std::string& locKey, const std::optional<std::vector<std::string>>& variables) {
  const std::string invalid = INVALID_STRING;
  if (locKey.empty()) return invalid + " - missing key";
  const std::string text = Localize(locKey);
  if (!variables) return text;
  const int32_t expected = CountPlaces(text), given = static_cast<int32_t>(variables->size());
  // A text without places takes any number of variables and ignores them; that is how "[UNKNOWN]"
  // gets through unchanged.
  if (expected != 0 && expected != given) {
    LogWrapper::LogError("The number of expected parameter doesnt match the number of given parameters!");
    // The difference is negative when there are too many: two places and three variables give
    // "missing -1 parameters".
    return invalid + " - missing " + Orvex::ToText(expected - given) + " parameters";
  }
  if (given == 0) return text;
  // The count may match though the numbers don't: "{0} {9}{0:" with two variables passes the check
  // above, and only formatting finds it out.
  try {
    std::vector<Orvex::FormatArgument> arguments;
    for (const std::string& variable : *variables) arguments.emplace_back(TextOfArgument(variable));
    return Orvex::Format(text, arguments);
  } catch (const Engine::FormatError& error) {
    LogWrapper::LogError(error.what());
    return invalid;
  }
}

bool LocalizationLoader::ValidateLocalizedString(const std::string& key, const std::string& errorMsg) {
  if (!key.empty() && Localize(key) != "[" + key + "]") return true;
  LogWrapper::LogError(errorMsg);
  return false;
}

std::string LocalizationLoader::GetLocalizedShortDate(Orvex::DateTime date) {
  static constexpr std::string_view MONTHS[] = {
      "IDS_JANUARY_SHORT",   "IDS_FEBRUARY_SHORT", "IDS_MARCH_SHORT",    "IDS_APRIL_SHORT",
      "IDS_MAY_SHORT",       "IDS_JUNE_SHORT",     "IDS_JULY_SHORT",     "IDS_AUGUST_SHORT",
      "IDS_SEPTEMBER_SHORT", "IDS_OCTOBER_SHORT",  "IDS_NOVEMBER_SHORT", "IDS_DECEMBER_SHORT"};
  // Months count from 1, so March takes MONTHS[2]. The format decides the order of day {0}, month
  // {1} and year {2}.
  return Localize(IDS_SHORT_DATE_FORMAT, {date.Day(), Localize(MONTHS[date.Month() - 1]), date.Year()});
}

}  // namespace Zal
