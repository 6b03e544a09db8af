// The facts about the game, the device and the player that go with lines to the log service.
#pragma once
#include <functional>
#include <string>

#include "base/json/json_value.h"
#include "sdk/collections/dictionary_accumulator.h"

namespace Engine {
class World;
}

namespace Kestova {

struct CommonSettings;

// The names under which they travel. Others may be added.
struct CommonContextKey {
  static constexpr const char* APP_VERSION = "appVersion";
  static constexpr const char* OS_VERSION = "osVersion";
  static constexpr const char* DEVICE_MODEL = "deviceModel";
  static constexpr const char* PLATFORM = "platform";
  static constexpr const char* MOVO = "movo";
  static constexpr const char* SOCIAL_ID = "socialId";
  static constexpr const char* DEVICE_ID = "deviceId";
  static constexpr const char* CURRENT_LEVEL = "currentLevel";
  static constexpr const char* LOCALE = "locale";
  static constexpr const char* TIMEZONE = "timezone";
  static constexpr const char* ANALYTICS_GAME_NAME = "analyticsGameName";
  static constexpr const char* ANALYTICS_MARKET = "analyticsMarket";
  static constexpr const char* STORE = "store";
};

class CommonContext {
 public:
  using Values = DictionaryAccumulator<std::string, Orvex::JsonValue>::Values;
  // The kind of device that the game runs on.
  static constexpr const char* DEVICE_FAMILY = "Handheld";

  CommonContext(Engine::World& world, const CommonSettings& settings);

  // In place of what was there; a null value leaves the key out. Functions are called each time.
  void AddProvider(const std::string& key, Orvex::JsonValue value) {
    AddProvider(key, [value = std::move(value)] { return value; });
  }
  template <std::invocable Function>
  void AddProvider(const std::string& key, Function value) {
    _values[key] = std::move(value);
  }
  // One that gives several values, or a future of them.
  template <class Provider>
  void AddProvider(Provider provider) {
    _context.AddProvider(std::move(provider));
  }

  IFuture<Values> GetContextFuture() { return _context.AccumulateFuture(); }

 private:
  Values OwnValues() const;

  Orvex::Dictionary<std::string, std::function<Orvex::JsonValue()>> _values;
  DictionaryAccumulator<std::string, Orvex::JsonValue> _context;
};

}  // namespace Kestova
