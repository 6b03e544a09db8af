#include "net/runtime/interval.h"

#include "base/json/json_mapper.h"
#include "base/values/text.h"

namespace OrvexNet {

Interval::Interval(Orvex::DateTime start, Orvex::DateTime end)
    : _start(start.ToUniversal()), _end(end.ToUniversal()) {
  if (_end < _start) {
    throw Engine::ArgumentError(
        "The end value must be greater or equal to the start value. (Parameter 'end')");
  }
}

std::optional<Interval> Interval::TryParse(std::string_view text) {
  const std::vector<std::string> parts = Orvex::Split(text, '/');
  if (parts.size() != 2) return std::nullopt;
  const std::optional<Orvex::DateTime> start = Orvex::DateTime::Parse(parts[0]);
  const std::optional<Orvex::DateTime> end = Orvex::DateTime::Parse(parts[1]);
  return start && end && *start <= *end ? std::optional(Interval(*start, *end)) : std::nullopt;
}

Interval Interval::Parse(std::string_view text) {
  if (const std::optional<Interval> interval = TryParse(text)) return *interval;
  throw Engine::FormatError("The input is in an invalid interval format.");
}

std::string Interval::ToText() const {
  return Orvex::JsonMapper::From(_start).ToText() + "/" + Orvex::JsonMapper::From(_end).ToText();
}

}  // namespace OrvexNet
