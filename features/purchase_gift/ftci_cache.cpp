#include "features/purchase_gift/ftci_cache.h"

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/own_key.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

std::string EntryName() { return OwnKey("PurchaseGift"); }

}  // namespace

void FtciCache::Describe(Engine::Fields& fields) {
  fields("seen", LastSeenPopupTimestamp);
  fields("gift", PopupSeenAfterGiftGranted);
  fields("rewards", UnlockedRewardSeen);
}

FtciCache FtciCache::Load() {
  const std::string text = Engine::World::Current().Get<Engine::Preferences>().GetText(EntryName());
  if (text.empty()) return {};
  try {
    return Orvex::JsonMapper::To<FtciCache>(Orvex::JsonValue::Parse(text));
  } catch (const std::exception& error) {
    LogWrapper::LogError(std::string("What was seen of gifts can't be read: ") + error.what());
    return {};
  }
}

void FtciCache::Save() const {
  Engine::Preferences& preferences = Engine::World::Current().Get<Engine::Preferences>();
  preferences.SetText(EntryName(), Orvex::JsonMapper::From(*this).ToJson());
  preferences.Flush();
}

}  // namespace Zal
