#include "base/values/numbers.h"

#include <charconv>

#include "base/values/text.h"

namespace Orvex {

namespace {

template <class Number>
std::optional<Number> Parse(std::string_view text) {
  text = Trim(text);
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

}  // namespace

std::optional<int64_t> ParseInteger(std::string_view text) { return Parse<int64_t>(text); }
std::optional<double> ParseReal(std::string_view text) { return Parse<double>(text); }

}  // namespace Orvex
