#include "data/records/settings/gps_less_data.h"

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"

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

double ToDegrees(const std::string& text) {
  const std::optional<double> degrees = Orvex::ParseReal(text);
  if (!degrees) LogWrapper::LogError("GpsLessLocationData: Cannot convert string to double.");
  return degrees.value_or(0);
}

bool IsSet(const std::string& degrees) { return degrees != "0.0" && Orvex::ParseReal(degrees); }

}  // namespace

double GpsLessLocationData::GetLatitude() const { return ToDegrees(Latitude); }

double GpsLessLocationData::GetLongitude() const { return ToDegrees(Longitude); }

bool GpsLessLocationData::IsValid() const {
  bool isValid = true;
  const auto check = [&isValid](bool condition, const char* problem) {
    if (condition) return;
    LogWrapper::LogError(problem);
    isValid = false;
  };
  check(!DevName.empty(), "GpsLessLocationData: Invalid DevName");
  check(IsSet(Latitude), "GpsLessLocationData: Invalid Latitude");
  check(IsSet(Longitude), "GpsLessLocationData: Invalid Longitude");
  return isValid;
}

}  // namespace Zal
