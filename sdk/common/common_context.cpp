/*
 * Values for the log's context come from a function for each key, which OwnValues calls anew each
 * time it runs. The constructor registers the facts known from the device and the settings, then
 * hands OwnValues, the check for missing keys and the error handler to the accumulator. Nulls are
 * left out, so a required fact that is unknown turns up as a missing key and is warned of, rather
 * than sent empty.
 */
#include "sdk/common/common_context.h"

#include <set>

#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "sdk/common/common_settings.h"
#include "sdk/common/platform_identifiers.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

using Key = CommonContextKey;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Context.CommonContext");
  return log;
}

std::string NameOf(AnalyticsMarket market) {
  return std::string(ANALYTICS_MARKET_NAMES[static_cast<size_t>(market)].Name);
}
std::string StoreOf(AnalyticsMarket market) {
  if (market == AnalyticsMarket::Google) return "android";
  if (market == AnalyticsMarket::Apple) return "ios";
  return Orvex::ToLower(NameOf(market));
}

int64_t TimezoneSeconds() {
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  // Ahead of UTC it is positive: two hours ahead gives 7200.
  return int64_t((now.ToLocal() - now).TotalSeconds());
}

using Accumulator = DictionaryAccumulator<std::string, Orvex::JsonValue>;

// Once is enough: the context goes with each report, also with that of this line.
Accumulator::Errors FindMissing(const CommonContext::Values& values, std::set<std::string>& reported) {
  Accumulator::Errors errors;
  for (const char* key : {Key::APP_VERSION, Key::OS_VERSION, Key::DEVICE_MODEL, Key::PLATFORM, Key::MOVO,
                          Key::DEVICE_ID, Key::CURRENT_LEVEL, Key::LOCALE, Key::TIMEZONE, Key::STORE}) {
    // Only absent keys reach the set, and one that was reported stays there, so it is warned of
    // once even if it comes and goes.
    if (values.Contains(key) || !reported.insert(key).second) continue;
    errors.push_back({.Name = key,
                      .Error = std::string("Missing required context key '") + key + "'",
                      .Level = LogLevel::Warn});
  }
  return errors;
}

void Tell(const Accumulator::Errors& errors) {
  for (const Accumulator::Error& error : errors) Log().Log(error.Level, error.Error);
}

Orvex::JsonValue OrNull(const std::string& text) { return text.empty() ? Orvex::JsonValue() : text; }

}  // namespace

CommonContext::CommonContext(Engine::World& world, const CommonSettings& settings) {
  const Engine::Device& device = world.Get<Engine::Device>();
  // Read at each call, so a changed locale is seen; the device must outlive this object. The
  // timezone below is worked out just once, here.
  AddProvider(Key::LOCALE, [&device] { return Orvex::JsonValue(device.Locale.Name); });
  AddProvider(Key::TIMEZONE, TimezoneSeconds());
  AddProvider(Key::APP_VERSION, OrNull(settings.ApplicationVersion));
  AddProvider(Key::PLATFORM, DEVICE_FAMILY);
  AddProvider(Key::DEVICE_MODEL, OrNull(device.Identity.Model));
  AddProvider(Key::OS_VERSION, OrNull(device.Identity.OperatingSystem));
  AddProvider(Key::ANALYTICS_GAME_NAME, OrNull(settings.AnalyticsGameName));
  AddProvider(Key::ANALYTICS_MARKET, NameOf(settings.AnalyticsMarket));
  AddProvider(Key::STORE, StoreOf(settings.AnalyticsMarket));
  AddProvider(Key::DEVICE_ID, OrNull(PlatformIdentifiers::Of(device).DeviceId.Id));
  if (!settings.FacebookId.empty()) AddProvider(Key::SOCIAL_ID, "fb" + settings.FacebookId);
  // It captures this, so the object must not be moved or copied once built.
  _context.AddProvider([this] { return OwnValues(); });
  _context.AddValidator([reported = std::set<std::string>()](const Values& values) mutable {
    return FindMissing(values, reported);
  });
  _context.SetErrorHandler(&Tell);
}

CommonContext::Values CommonContext::OwnValues() const {
  Values values;
  for (const auto& [key, value] : _values) {
    try {
      // A provider that throws costs its own key only; the others are still gathered.
      const Orvex::JsonValue given = value();
      if (!given.IsNull()) values[key] = given;
    } catch (...) {
      AccumulatorLog::TellOfFailedProvider(std::current_exception());
    }
  }
  return values;
}

}  // namespace Kestova
