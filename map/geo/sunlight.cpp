#include "map/geo/sunlight.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/values/units_of_time.h"

namespace Zal {

namespace {

constexpr double PI = std::numbers::pi, DEGREE = PI / 180;
constexpr double HOUR_ANGLE = 15 * DEGREE * 1.0027379;  // by which the stars turn in an hour
constexpr double HORIZON = 0.014538080502496963;  // the sun's upper rim shows a little before its middle

// Days since the first of them, by the calendar that held then.
double JulianDay(Orvex::DateTime date) {
  int year = date.Year(), month = date.Month();
  const bool isGregorian = year >= 1583;
  if (month <= 2) {
    year--;
    month += 12;
  }
  const int century = year / 100;
  const int leapDays = isGregorian ? 2 - century + century / 4 : 0;
  return std::floor(365.25 * (year + 4716)) + std::floor(30.6001 * (month + 1)) + date.Day() + leapDays -
         1524.5;
}

double Fraction(double value) { return value - std::floor(value); }

// The angle by which the stars have turned over the place.
double SiderealTime(double longitude, double day, double zone) {
  const double turns =
      (24110.5 + 8640184.813 * day / 36525 + 86636.6 * zone + Orvex::SECONDS_PER_DAY * longitude / 360) /
      Orvex::SECONDS_PER_DAY;
  return Fraction(turns) * 360 * DEGREE;
}

// Where the sun stands among the stars.
struct SunPosition {
  double Ascension = 0, Declination = 0;

  static SunPosition On(double day, double centuries) {
    const double mean = Fraction(0.779072 + 0.00273790931 * day) * 2 * PI;
    const double anomaly = Fraction(0.993126 + 0.0027377785 * day) * 2 * PI;
    const double v = 0.39785 * std::sin(mean) - 0.01 * std::sin(mean - anomaly) +
                     0.00333 * std::sin(mean + anomaly) - 0.00021 * centuries * std::sin(mean);
    const double u =
        1 - 0.03349 * std::cos(anomaly) - 0.00014 * std::cos(2 * mean) + 0.00008 * std::cos(mean);
    const double w = -0.0001 - 0.04129 * std::sin(2 * mean) + 0.03211 * std::sin(anomaly) +
                     0.00104 * std::sin(2 * mean - anomaly) - 0.00035 * std::sin(2 * mean + anomaly) -
                     0.00008 * centuries * std::sin(anomaly);
    const auto angle = [](double sine) { return std::atan(sine / std::sqrt(1 - sine * sine)); };
    return {mean + angle(w / std::sqrt(u - v * v)), angle(v / std::sqrt(u))};
  }
};

int Sign(double value) { return (value > 0) - (value < 0); }

// Follows the sun through a day, hour by hour.
class SunsWay {
 public:
  SunsWay(double siderealTime, double latitude)
      : _siderealTime(siderealTime),
        _sine(std::sin(latitude * DEGREE)),
        _cosine(std::cos(latitude * DEGREE)) {}

  Sunlight Follow(const SunPosition& first, const SunPosition& last) {
    SunPosition before = first;
    for (int hour = 0; hour < 24; hour++) {
      const double part = (hour + 1) / 24.0;
      const SunPosition after{first.Ascension + part * (last.Ascension - first.Ascension),
                              first.Declination + part * (last.Declination - first.Declination)};
      TestHour(hour, before, after);
      before = after;
    }
    _found.IsUpAtTheEnd = _height > 0;
    return _found;
  }

 private:
  // Above the horizon it is positive.
  double Height(double angle, double declination) const {
    return _sine * std::sin(declination) + _cosine * std::cos(declination) * std::cos(angle) + HORIZON;
  }

  // The sun crosses the horizon where a parabola through three heights does.
  void TestHour(int hour, const SunPosition& before, const SunPosition& after) {
    const double start = _siderealTime - before.Ascension + hour * HOUR_ANGLE;
    const double end = _siderealTime - after.Ascension + hour * HOUR_ANGLE + HOUR_ANGLE;
    if (hour == 0) _height = Height(start, before.Declination);
    const double first = _height, last = Height(end, after.Declination);
    _height = last;
    if (Sign(first) == Sign(last)) return;
    const double middle = Height((start + end) / 2, (before.Declination + after.Declination) / 2);
    const double a = 2 * first - 4 * middle + 2 * last, b = -3 * first + 4 * middle - last;
    const double discriminant = b * b - 4 * a * first;
    if (discriminant < 0) return;
    double share = (-b + std::sqrt(discriminant)) / (2 * a);
    if (share > 1 || share < 0) share = (-b - std::sqrt(discriminant)) / (2 * a);
    const double time = hour + share + 1.0 / 120;  // rounded to the minute
    // What happens in the day's last half minute still belongs to the day.
    const int32_t minute = std::clamp(static_cast<int32_t>(std::floor(time * 60)), 0, 24 * 60 - 1);
    if (first < 0 && last > 0) _found.Sunrise = minute;
    if (first > 0 && last < 0) _found.Sunset = minute;
  }

  const double _siderealTime, _sine, _cosine;
  double _height = 0;
  Sunlight _found;
};

}  // namespace

Sunlight Sunlight::On(Orvex::DateTime date, const OrvLatLng& place, int32_t hoursAhead) {
  const double zone = -hoursAhead / 24.0;
  const double day = JulianDay(date) - 2451545, centuries = day / 36525 + 1;
  const double siderealTime = SiderealTime(place.Lng, day, zone);
  const SunPosition first = SunPosition::On(day + zone, centuries);
  SunPosition last = SunPosition::On(day + zone + 1, centuries);
  if (last.Ascension < first.Ascension) last.Ascension += 2 * PI;
  return SunsWay(siderealTime, place.Lat).Follow(first, last);
}

}  // namespace Zal
