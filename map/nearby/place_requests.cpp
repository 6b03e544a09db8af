#include "map/nearby/place_requests.h"

#include "base/support/url_utility.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/error.h"

namespace Zal::GoogleAPI {

namespace {

constexpr uint32_t LARGEST_PHOTO = 1600;

std::string Encode(const std::string& value) { return Orvex::UrlUtility::Encode(value); }

// The log doesn't learn the key.
std::string WithKey(const std::string& address, const std::string& key) {
  LogWrapper::Log("WebRequest : " + address + "&key=");
  return address + "&key=" + Encode(key);
}

std::string Size(const char* name, uint32_t size) {
  if (size <= LARGEST_PHOTO) return std::string(name) + "=" + std::to_string(size);
  throw Engine::ArgumentError(Orvex::Format(
      "GoogleAPI.Place.Photo.Request invalid parameters, {0} [Range(1, 1600)], provided {1}", name, size));
}

}  // namespace

std::string Details::Request(const std::string& service, Output output, const Parameter& parameter) {
  if (!parameter.placeid.empty() && !parameter.reference.empty()) {
    throw Engine::ArgumentError(
        "Place Details Requests : Either placeid or reference (you must supply one of these, but not both)");
  }
  std::string address =
      service + "/maps/api/place/details/" + (output == Output::json ? "json" : "xml") + "?";
  if (!parameter.placeid.empty()) address += "placeid=" + Encode(parameter.placeid);
  if (!parameter.reference.empty()) address += "reference=" + Encode(parameter.reference);
  return WithKey(address, parameter.ApiKey);
}

std::string Photo::Request(const std::string& service, const Parameter& parameter) {
  if (parameter.maxheight == 0 && parameter.maxwidth == 0) {
    throw Engine::ArgumentError(
        "GoogleAPI.Place.Photo.Request invalid parameters, Your request did not include "
        "either a maxwidth or maxheight parameter.");
  }
  std::string address = service + "/maps/api/place/photo?";
  if (parameter.maxheight > 0) address += Size("maxheight", parameter.maxheight) + "&";
  if (parameter.maxwidth > 0) address += Size("maxwidth", parameter.maxwidth) + "&";
  return WithKey(address + "photoreference=" + Encode(parameter.photoreference), parameter.ApiKey);
}

// --- The answer's fields

void Details::AddressComponents::Describe(Engine::Fields& fields) {
  fields("long_name", long_name);
  fields("short_name", short_name);
  fields("types", types);
}
void Details::Location::Describe(Engine::Fields& fields) {
  fields("lat", lat);
  fields("lng", lng);
}
void Details::Viewport::Describe(Engine::Fields& fields) {
  fields("northeast", northeast);
  fields("southwest", southwest);
}
void Details::Geometry::Describe(Engine::Fields& fields) {
  fields("location", location);
  fields("viewport", viewport);
}
void Details::Review::Describe(Engine::Fields& fields) {
  fields("author_name", author_name);
  fields("author_url", author_url);
  fields("language", language);
  fields("profile_photo_url", profile_photo_url);
  fields("relative_time_description", relative_time_description);
  fields("text", text);
  fields("rating", rating);
  fields("time", time);
}
void Details::Photo::Describe(Engine::Fields& fields) {
  fields("photo_reference", photo_reference);
  fields("height", height);
  fields("width", width);
  fields("html_attributions", html_attributions);
}
void Details::Moment::Describe(Engine::Fields& fields) {
  fields("day", day);
  fields("time", time);
}
void Details::Period::Describe(Engine::Fields& fields) {
  fields("open", open);
  fields("close", close);
}
void Details::OpeningHours::Describe(Engine::Fields& fields) {
  fields("open_now", open_now);
  fields("periods", periods);
  fields("weekday_text", weekday_text);
}
void Details::AlternativeId::Describe(Engine::Fields& fields) {
  fields("place_id", place_id);
  fields("scope", scope);
}
void Details::Result::Describe(Engine::Fields& fields) {
  fields("address_components", address_components);
  fields("formatted_address", formatted_address);
  fields("formatted_phone_number", formatted_phone_number);
  fields("adr_address", adr_address);
  fields("geometry", geometry);
  fields("icon", icon);
  fields("international_phone_number", international_phone_number);
  fields("name", name);
  fields("opening_hours", opening_hours);
  fields("permanently_closed", permanently_closed);
  fields("photos", photos);
  fields("place_id", place_id);
  fields("scope", scope);
  fields("alt_ids", alt_ids);
  fields("price_level", price_level);
  fields("rating", rating);
  fields("reviews", reviews);
  fields("types", types);
  fields("url", url);
  fields("utc_offset", utc_offset);
  fields("vicinity", vicinity);
  fields("website", website);
  fields("id", id);
  fields("reference", reference);
}
void Details::Response::Describe(Engine::Fields& fields) {
  fields("html_attributions", html_attributions);
  fields("result", result);
  fields("status", status);
  fields("error_message", error_message);
}

}  // namespace Zal::GoogleAPI
