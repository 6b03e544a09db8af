/*
 * Ties the texts and places of playing without GPS to their data keys, and turns coordinates kept
 * as text into numbers.
 */
#include "data/records/settings/gps_less_data.h"

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/record_check.h"

namespace Zal {

void GpsLessConfiguration::Describe(Fields& fields) {
  fields("gpmi", GpsLessModeInfo);
  fields("gpmic", GpsLessModeInfoCoppa);
}

void GpsLessLocationData::Describe(Fields& fields) {
  fields("dn", DevName);
  fields("co", Continent);
  fields("lat", Latitude);
  fields("lon", Longitude);
  fields("rad", Radius);
}

namespace {

// Falls back to 0, which is also a real coordinate, so the result alone does not show a failure;
// IsValid does. The text is parsed, and a bad one logged, at each call.
double ToDegrees(const std::string& text) {
  const std::optional<double> degrees = Orvex::ParseReal(text);
  if (!degrees) LogWrapper::LogError("GpsLessLocationData: Cannot convert string to double.");
  return degrees.value_or(0);
}

// Compares the text, not the value: "0.0" counts as missing although it is a number, while "0"
// counts as set. Unlike ToDegrees, it logs no error of its own.
bool IsSet(const std::string& degrees) { return degrees != "0.0" && Orvex::ParseReal(degrees); }

}  // namespace

double GpsLessLocationData::GetLatitude() const { return ToDegrees(Latitude); }

double GpsLessLocationData::GetLongitude() const { return ToDegrees(Longitude); }

bool GpsLessLocationData::IsValid() const {
  RecordCheck checker("GpsLessLocationData: ");
  checker.Check(!DevName.empty(), "Invalid DevName");
  checker.Check(IsSet(Latitude), "Invalid Latitude");
  checker.Check(IsSet(Longitude), "Invalid Longitude");
  return checker.IsValid();
}

}  // namespace Zal
