#include "map/nearby/nearby_search.h"

#include <cctype>
#include <charconv>

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/web/web_client.h"

namespace Zal {

namespace {

std::string Shortest(double number) {
  char text[32];
  return {text, std::to_chars(text, text + sizeof text, number).ptr};
}

// Nothing in a value may end it, or begin another one.
std::string Escape(const std::string& value) {
  std::string escaped;
  for (const unsigned char letter : value) {
    if (std::isalnum(letter) || Engine::Contains("-_.~|,", char(letter))) {
      escaped += char(letter);
    } else {
      constexpr char DIGITS[] = "0123456789ABCDEF";
      escaped += {'%', DIGITS[letter >> 4], DIGITS[letter & 15]};
    }
  }
  return escaped;
}

}  // namespace

void PlaceObjectCollection::Location::Describe(Engine::Fields& fields) {
  fields("lat", Lat);
  fields("lng", Lng);
}
void PlaceObjectCollection::Geometry::Describe(Engine::Fields& fields) { fields("location", Place); }
void PlaceObjectCollection::PlaceDataObject::Describe(Engine::Fields& fields) {
  fields("geometry", Where);
  fields("id", Id);
  fields("name", Name);
  fields("place_id", PlaceId);
  fields("vicinity", Vicinity);
}
void PlaceObjectCollection::Describe(Engine::Fields& fields) { fields("results", Results); }

std::string NearbySearchBuilder::Build() const {
  std::string address = _service + "/maps/api/place/nearbysearch/json?location=" + Shortest(_location.Lat) +
                        "," + Shortest(_location.Lng);
  address += _distance < 1 ? "&rankby=distance" : "&radius=" + std::to_string(_distance);
  if (!_types.empty()) address += "&types=" + Escape(_types);
  if (!_lookTo.empty()) address += "&name=" + Escape(_lookTo);
  return address + "&key=" + Escape(_apiKey);
}

Engine::Task<std::optional<std::string>> Post(Engine::WebClient& client, std::string address,
                                              std::map<std::string, std::string> form) {
  Engine::WebRequest request{.Url = std::move(address), .Method = "POST"};
  request.Headers.push_back({"Content-Type", "application/x-www-form-urlencoded"});
  for (const auto& [name, value] : form)
    request.Body += (request.Body.empty() ? "" : "&") + Escape(name) + "=" + Escape(value);
  const Engine::WebResponse response = co_await client.Send(std::move(request));
  if (response.IsSuccessful()) co_return response.Body;
  LogWrapper::LogError(response.Error);
  co_return std::nullopt;
}

Engine::Task<std::optional<PlaceObjectCollection>> Find(Engine::WebClient& client, std::string address) {
  const Engine::WebResponse response = co_await client.Send({.Url = std::move(address)});
  if (!response.IsSuccessful()) {
    LogWrapper::LogError(response.Error);
    co_return std::nullopt;
  }
  try {
    co_return Orvex::JsonMapper::To<PlaceObjectCollection>(Orvex::JsonValue::Parse(response.Body));
  } catch (const Engine::FormatError& error) {
    LogWrapper::LogError(error.what());
    co_return std::nullopt;
  }
}

}  // namespace Zal
