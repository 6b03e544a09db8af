// Tells the server that something shouldn't stand at a place of the map, because players can't get there.
#pragma once
#include "net/webservices/web_service_request.h"

namespace OrvexNet::Geoloc {

// The names are part of the contract with the provider of the places.
enum class BadPlaceReason : int32_t { Other, NotPedestrianAccessible, NotOpenToPublic, PermanentlyClosed };
const char* NameOf(BadPlaceReason reason);

struct PlaceReportBody : Engine::Object {
  static constexpr size_t LONGEST_TEXT = 200;  // in 16-bit units
  void Describe(Engine::Fields& fields) override;
  std::string placeId;
  std::string reason;  // its name
  std::string text;    // the player's own words
  std::string objectType, eventId;
  double latitude = 0, longitude = 0;
  double distance = 0;  // from the player to the place, in kilometres
};
struct PlaceReportResponse : Engine::Object {};

class PlaceReport : public WebServiceCall<PlaceReportBody, PlaceReportResponse> {
 public:
  PlaceReport() : WebServiceCall(Routes::Geoloc, HttpMethod::Post, "playableLocationReport") {}
};

// Which places players see, and which they use: those who provide the places learn from it which are good ones.
struct PlaceUse {
  void Describe(Engine::Fields& fields);
  std::string placeId;
  int32_t objectType = 0;  // what stands there, by the map's own numbers
  bool isUsed = false;     // or else it was only shown
};
struct PlaceUsesBody : Engine::Object {
  static constexpr size_t MOST = 100;
  void Describe(Engine::Fields& fields) override;
  std::vector<PlaceUse> uses;
};

class PlaceUses : public WebServiceCall<PlaceUsesBody, PlaceReportResponse> {
 public:
  PlaceUses() : WebServiceCall(Routes::Geoloc, HttpMethod::Post, "playableLocationUses") {}
};

}  // namespace OrvexNet::Geoloc
