// A stretch of time between two moments.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "base/values/time.h"

namespace OrvexNet {

class Interval {
 public:
  // Throws ArgumentError when the end comes first.
  Interval(Orvex::DateTime start, Orvex::DateTime end);

  // The two moments with a slash between them, as ToText writes them; without an offset they are universal
  // time.
  static std::optional<Interval> TryParse(std::string_view text);
  // Throws FormatError for what isn't one.
  static Interval Parse(std::string_view text);
  std::string ToText() const;

  Orvex::DateTime Start() const { return _start; }
  Orvex::DateTime End() const { return _end; }
  bool operator==(const Interval&) const = default;

 private:
  Orvex::DateTime _start, _end;
};

}  // namespace OrvexNet
