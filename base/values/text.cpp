#include "base/values/text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <optional>

#include "base/values/numbers.h"
#include "engine/core/contains.h"
#include "engine/core/error.h"

namespace Orvex {

namespace {

constexpr std::string_view BLANKS = " \t\r\n\v\f";

char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; }
char Upper(char letter) { return letter >= 'a' && letter <= 'z' ? char(letter - 32) : letter; }

template <class Change>
std::string Changed(std::string_view text, Change change) {
  std::string changed(text);
  std::transform(changed.begin(), changed.end(), changed.begin(), change);
  return changed;
}

// The bytes of the valid character that starts here, or 0 when there is none.
size_t CharacterSize(std::string_view text) {
  const auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
  const uint8_t first = byte(0);
  const size_t size = first < 0x80   ? 1
                      : first < 0xC2 ? 0
                      : first < 0xE0 ? 2
                      : first < 0xF0 ? 3
                      : first < 0xF5 ? 4
                                     : 0;
  if (size == 0 || size > text.size()) return 0;
  for (size_t i = 1; i < size; i++) {
    if ((byte(i) & 0xC0) != 0x80) return 0;
  }
  const bool overlong = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xF0 && byte(1) < 0x90);
  const bool outside = (first == 0xED && byte(1) >= 0xA0) || (first == 0xF4 && byte(1) >= 0x90);
  return overlong || outside ? 0 : size;
}

// The plain letters that U+00C0 to U+017F are variants of.
constexpr std::string_view PLAIN_LETTERS =
    "aaaaaaaceeeeiiiidnooooo*ouuuuytsaaaaaaaceeeeiiiidnooooo/ouuuuyty"
    "aaaaaaccccccccddddeeeeeeeeeegggggggghhhhiiiiiiiiiiiijjkkklllllll"
    "lllnnnnnnnnnoooooooorrrrrrssssssssttttttuuuuuuuuuuuuwwyyyzzzzzzs";

std::string Grouped(std::string digits) {
  for (int i = int(digits.size()) - 3; i > 0; i -= 3) digits.insert(i, ",");
  return digits;
}

// A number with this many decimals, halves away from zero as in all shaped numbers.
std::string Fixed(double value, int decimals, bool grouped) {
  const double factor = std::pow(10.0, decimals);
  const double scaled = std::round(std::fabs(value) * factor);
  char buffer[400];
  const double rounded = std::isfinite(scaled) ? scaled / factor : std::fabs(value);
  const auto [end, error] =
      std::to_chars(buffer, buffer + sizeof buffer, rounded, std::chars_format::fixed, decimals);
  std::string text(buffer, end);
  if (grouped) {
    const size_t point = std::min(text.find('.'), text.size());
    text = Grouped(text.substr(0, point)) + text.substr(point);
  }
  return value < 0 && scaled != 0 ? "-" + text : text;
}

// "0.0#", "#,##0", "00": zeros are always shown, hashes when there is something to show.
std::string ByPattern(double value, std::string_view pattern) {
  const size_t first = pattern.find_first_of("0#"), last = pattern.find_last_of("0#");
  if (first == pattern.npos) return std::string(pattern);
  const std::string_view digits = pattern.substr(first, last - first + 1);
  const size_t point = std::min(digits.find('.'), digits.size());
  const std::string_view whole = digits.substr(0, point),
                         decimals = digits.substr(std::min(point + 1, digits.size()));
  const bool percent = Engine::Contains(pattern, '%');

  std::string text = Fixed(percent ? value * 100 : value, int(decimals.size()), false);
  const std::string sign = text[0] == '-' ? "-" : "";
  text.erase(0, sign.size());
  const size_t needed = std::count(decimals.begin(), decimals.end(), '0');
  for (size_t extra = decimals.size() - needed; extra > 0 && text.back() == '0'; extra--) text.pop_back();
  if (text.back() == '.') text.pop_back();

  const size_t end = std::min(text.find('.'), text.size());
  std::string before = text.substr(0, end);
  const size_t least = std::count(whole.begin(), whole.end(), '0');
  if (before == "0" && least == 0) before.clear();
  if (before.size() < least) before.insert(0, least - before.size(), '0');
  if (Engine::Contains(whole, ',')) before = Grouped(before);
  return sign + std::string(pattern.substr(0, first)) + before + text.substr(end) +
         std::string(pattern.substr(last + 1));
}

std::string Shortest(double value, bool single) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
  if (value == 0) return "0";
  char buffer[64];
  const double size = std::fabs(value);
  const auto form = size >= 1e-5 && size < 1e15 ? std::chars_format::fixed : std::chars_format::scientific;
  char* end = single ? std::to_chars(buffer, buffer + 64, static_cast<float>(value), form).ptr
                     : std::to_chars(buffer, buffer + 64, value, form).ptr;
  return Changed({buffer, end}, Upper);
}

std::string Hexadecimal(int64_t value, int least) {
  char buffer[17];
  char* end = std::to_chars(buffer, buffer + 17, static_cast<uint64_t>(value), 16).ptr;
  std::string text = ToUpper({buffer, end});
  return text.size() < size_t(least) ? std::string(least - text.size(), '0') + text : text;
}

}  // namespace

std::string_view Trim(std::string_view text) {
  const size_t first = text.find_first_not_of(BLANKS);
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(BLANKS) - first + 1);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  while (true) {
    const size_t end = text.find(separator);
    pieces.emplace_back(text.substr(0, end));
    if (end == text.npos) return pieces;
    text.remove_prefix(end + 1);
  }
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
  std::string joined;
  for (size_t i = 0; i < pieces.size(); i++) {
    if (i > 0) joined += separator;
    joined += pieces[i];
  }
  return joined;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
  if (what.empty()) return std::string(text);
  std::string replaced;
  while (true) {
    const size_t at = text.find(what);
    replaced += text.substr(0, at);
    if (at == text.npos) return replaced;
    replaced += with;
    text.remove_prefix(at + what.size());
  }
}

std::string ToLower(std::string_view text) { return Changed(text, Lower); }
std::string ToUpper(std::string_view text) { return Changed(text, Upper); }

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](char x, char y) { return Lower(x) == Lower(y); });
}
bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
  return Engine::Contains(ToLower(text), ToLower(part));
}

std::string SortingKey(std::string_view text) {
  std::string key;
  for (size_t i = 0; i < text.size(); i++) {
    const uint8_t first = text[i], second = i + 1 < text.size() ? text[i + 1] : 0;
    if (first >= 0xC3 && first <= 0xC5 && (second & 0xC0) == 0x80) {
      key += PLAIN_LETTERS[(first - 0xC3) * 64 + (second & 0x3F)];
      i++;
    } else {
      key += Lower(text[i]);
    }
  }
  return key.append(1, '\0').append(text);
}

int32_t Utf16Length(std::string_view text) {
  int32_t units = 0;
  for (const char byte : text) {
    const uint8_t value = static_cast<uint8_t>(byte);
    if ((value & 0xC0) != 0x80) units += value >= 0xF0 ? 2 : 1;
  }
  return units;
}

std::string Utf16Prefix(std::string_view text, int32_t units) {
  size_t end = 0;
  while (end < text.size()) {
    const size_t size = std::max<size_t>(1, CharacterSize(text.substr(end)));
    units -= size == 4 ? 2 : 1;
    if (units < 0) break;
    end += size;
  }
  return std::string(text.substr(0, end));
}

std::string ToValidUtf8(std::string_view bytes) {
  std::string valid;
  valid.reserve(bytes.size());
  while (!bytes.empty()) {
    const size_t size = CharacterSize(bytes);
    valid += size > 0 ? bytes.substr(0, size) : "\xEF\xBF\xBD";
    bytes.remove_prefix(std::max<size_t>(1, size));
  }
  return valid;
}

bool IsValidUtf8(std::string_view bytes) {
  while (!bytes.empty()) {
    // Most texts are ASCII: eight bytes at once.
    uint64_t eight;
    if (bytes.size() >= sizeof eight) {
      std::memcpy(&eight, bytes.data(), sizeof eight);
      if ((eight & 0x8080808080808080) == 0) {
        bytes.remove_prefix(sizeof eight);
        continue;
      }
    }
    const size_t size = static_cast<uint8_t>(bytes[0]) < 0x80 ? 1 : CharacterSize(bytes);
    if (size == 0) return false;
    bytes.remove_prefix(size);
  }
  return true;
}

std::string FormatArgument::Digits() const {
  return _kind == Kind::Unsigned ? std::to_string(static_cast<uint64_t>(_integer)) : std::to_string(_integer);
}

std::string FormatArgument::Text(std::string_view format) const {
  if (_kind == Kind::Text) return _text;
  if (format.empty()) {
    const bool isReal = _kind == Kind::Single || _kind == Kind::Real;
    return isReal ? Shortest(_real, _kind == Kind::Single) : Digits();
  }
  const double real = _kind == Kind::Integer    ? double(_integer)
                      : _kind == Kind::Unsigned ? double(static_cast<uint64_t>(_integer))
                                                : _real;

  const std::optional<int64_t> given = ParseInteger(format.substr(1));
  const bool standard = format.size() == 1 || (given && *given >= 0 && *given < 100);
  if (standard && Engine::Contains("DNFXPGR", Upper(format[0]))) {
    const int size = int(given.value_or(-1));
    switch (Upper(format[0])) {
      case 'D': {
        std::string digits = Digits();
        const size_t sign = digits[0] == '-' ? 1 : 0;
        if (digits.size() - sign < size_t(std::max(size, 0)))
          digits.insert(sign, size - (digits.size() - sign), '0');
        return digits;
      }
      case 'N':
        return Fixed(real, size < 0 ? 2 : size, true);
      case 'F':
        return Fixed(real, size < 0 ? 2 : size, false);
      case 'P':
        return Fixed(real * 100, size < 0 ? 2 : size, true) + " %";
      case 'X':
        return Hexadecimal(_integer, std::max(size, 0));
      default:
        return Text();
    }
  }
  return ByPattern(real, format);
}

std::string Format(std::string_view pattern, const std::vector<FormatArgument>& arguments) {
  const auto broken = [&] { return Engine::FormatError("Broken format: " + std::string(pattern)); };
  std::string text;
  for (size_t i = 0; i < pattern.size(); i++) {
    const char letter = pattern[i];
    if (letter != '{' && letter != '}') {
      text += letter;
      continue;
    }
    if (i + 1 < pattern.size() && pattern[i + 1] == letter) {
      text += letter;
      i++;
      continue;
    }
    const size_t end = pattern.find('}', i);
    if (letter == '}' || end == pattern.npos) throw broken();
    const std::string_view item = pattern.substr(i + 1, end - i - 1);
    const size_t colon = std::min(item.find(':'), item.size()), comma = std::min(item.find(','), colon);
    const std::optional<int64_t> index = ParseInteger(item.substr(0, comma));
    if (!index || *index < 0 || size_t(*index) >= arguments.size()) throw broken();
    std::string value = arguments[*index].Text(item.substr(std::min(colon + 1, item.size())));
    if (comma < colon) {
      const int64_t width = ParseInteger(item.substr(comma + 1, colon - comma - 1)).value_or(0);
      const int64_t missing = std::min<int64_t>(std::abs(width), 1000) - Utf16Length(value);
      if (missing > 0) value.insert(width < 0 ? value.size() : 0, missing, ' ');
    }
    text += value;
    i = end;
  }
  return text;
}

}  // namespace Orvex
