// What the law wants of a game's server: to say where players are asked for their age, to have its texts read, and to
// remember what players agreed to.
#pragma once
#include "backend/framework/web_server.h"
#include "backend/framework/world.h"
#include "base/json/json_value.h"

namespace Backend {

// Below which ages players count as children, by country and law.
struct AgeLimits {
  explicit AgeLimits(const Engine::Folder& package);
  Orvex::JsonValue::Object Coppa, Gdpr;
};

// "/legal/LANGUAGE/PAGE"
constexpr std::string_view LEGAL_PAGES = "/legal/";
WebAnswer AnswerLegalPage(const Engine::Folder& package, const std::string& path);

// The compliance service: "/app/compliance/v1/options/idType/Movo/id/ID"
constexpr std::string_view COMPLIANCE = "/app/compliance/v1/options/idType/Movo/id/";
WebAnswer AnswerCompliance(const WebRequest& request, World& world);

// Whether the platform's analytics may watch the player of a device: "/player/opt_out?deviceid=ID"
WebAnswer AnswerOptOut(const WebRequest& request, World& world);

}  // namespace Backend
