// Which player the device remembers. Main thread only.
#pragma once
#include <string>

#include "base/values/text.h"
#include "engine/core/ptr.h"
#include "net/runtime/preferences.h"

namespace OrvexNet {

class LoginPreferences {
 public:
  explicit LoginPreferences(Engine::Ptr<Preferences> preferences) : _preferences(std::move(preferences)) {}

  // Numbers above 1 have a file of their own.
  void Initialize(int32_t preferenceNumber) {
    if (preferenceNumber > 1)
      _preferences->Filename = Orvex::Format("Preferences-{0}.json", preferenceNumber);
    _preferences->LoadFromDisk();
  }
  // 0 when nobody has logged in yet.
  int64_t GetLastAccountId() const { return _preferences->TryGet<int64_t>(LAST_ACCOUNT_ID).value_or(0); }
  void SaveLastAccountId(int64_t accountId) {
    _preferences->Set(LAST_ACCOUNT_ID, accountId);
    _preferences->SaveToDisk();
  }
  std::exception_ptr LastSaveError() const { return _preferences->LastSaveError(); }

 private:
  static constexpr const char* LAST_ACCOUNT_ID = "LastAccountId";
  const Engine::Ptr<Preferences> _preferences;
};

}  // namespace OrvexNet
