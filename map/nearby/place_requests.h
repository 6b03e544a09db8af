// The addresses at which the places' web service tells more about a place, and what it answers there. The service and its
// key come from whoever asks. An ArgumentError tells of a place with two ids, and of a photo's size that is missing or too
// large.
//
//   Details::Request(service, Details::Output::json, {.ApiKey = key, .placeid = place.PlaceId})
#pragma once
#include <string>
#include <vector>

#include "engine/fields/fields.h"

namespace Zal::GoogleAPI {

struct Details {
  enum class Output { json, xml };
  struct Parameter {
    std::string ApiKey;
    std::string placeid, reference;  // one of them
  };
  static std::string Request(const std::string& service, Output output, const Parameter& parameter);

  // --- The answer

  struct AddressComponents {
    void Describe(Engine::Fields& fields);
    std::string long_name, short_name;
    std::vector<std::string> types;
  };
  struct Location {
    void Describe(Engine::Fields& fields);
    double lat = 0, lng = 0;
  };
  struct Viewport {
    void Describe(Engine::Fields& fields);
    Location northeast, southwest;
  };
  struct Geometry {
    void Describe(Engine::Fields& fields);
    Location location;
    Viewport viewport;
  };
  struct Review {
    void Describe(Engine::Fields& fields);
    std::string author_name, author_url, language, profile_photo_url, relative_time_description, text;
    double rating = 0;
    int64_t time = 0;
  };
  struct Photo {
    void Describe(Engine::Fields& fields);
    std::string photo_reference;
    int64_t height = 0, width = 0;
    std::vector<std::string> html_attributions;
  };
  struct Moment {
    void Describe(Engine::Fields& fields);
    uint32_t day = 0, time = 0;  // 0 is Sunday; 1830 is half past six in the evening
  };
  struct Period {
    void Describe(Engine::Fields& fields);
    Moment open, close;
  };
  struct OpeningHours {
    void Describe(Engine::Fields& fields);
    bool open_now = false;
    std::vector<Period> periods;
    std::vector<std::string> weekday_text;
  };
  struct AlternativeId {
    void Describe(Engine::Fields& fields);
    std::string place_id, scope;
  };
  struct Result {
    void Describe(Engine::Fields& fields);
    std::vector<AddressComponents> address_components;
    std::string formatted_address, formatted_phone_number, adr_address, icon, international_phone_number,
        name, place_id, scope, url, vicinity, website, id, reference;
    Geometry geometry;
    OpeningHours opening_hours;
    bool permanently_closed = false;
    std::vector<Photo> photos;
    std::vector<AlternativeId> alt_ids;
    std::vector<Review> reviews;
    std::vector<std::string> types;
    int64_t price_level = 0, utc_offset = 0;
    double rating = 0;
  };
  struct Response {
    void Describe(Engine::Fields& fields);
    std::vector<std::string> html_attributions;
    Result result;
    std::string status;  // "OK", or what is wrong
    std::string error_message;
  };
};

struct Photo {
  struct Parameter {
    std::string ApiKey, photoreference;
    uint32_t maxheight = 0, maxwidth = 0;  // in pixels, up to 1600; 0 for one that isn't given
  };
  static std::string Request(const std::string& service, const Parameter& parameter);
};

}  // namespace Zal::GoogleAPI
