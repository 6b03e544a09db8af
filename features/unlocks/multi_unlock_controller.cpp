#include "features/unlocks/multi_unlock_controller.h"

#include "base/values/text.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "engine/rendering/sprite.h"
#include "events/shell_events.h"
#include "features/unlocks/free_screen.h"
#include "features/unlocks/unlock_manager.h"
#include "ui/popups/progression/level_up_tally_screen.h"
#include "ui/popups/progression/popup_multi_unlock_feature.h"

namespace Zal {

using Engine::Ptr;
using Engine::Sprite;

void MultiUnlockController::OnCreated() {
  UnlockManager::Create();  // features open whether or not anybody asks for one
  // Also when something else has taken him away from it.
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup == LevelUpTallyScreenController::POPUP_ID) OnNewLevelSeen();
  });
}

void MultiUnlockController::OnNewLevelSeen() {
  const std::vector<Unlockable>& granted = UnlockManager::Instance().GrantedUnlockable;
  if (!RunningGame::Current().IsTutorialComplete() || granted.empty()) return;
  EventDelegate::FireOpenMultiUnlockPopup();
  std::vector<Ptr<UnlockableData>> opened;
  for (const Unlockable feature : granted) {
    const auto data = UnlockManager::Instance().DataOf(feature);
    if (data && !data->IsSilentUnlock && UnlockManager::IsOfUse(feature)) opened.push_back(data);
  }
  if (opened.size() > UnlockManager::MAX_FEATURE_UNLOCK) {
    LogWrapper::LogError(
        Orvex::Format("Error, too many features unlocked at the same level. Limit to be shown: "
                      "{0} Number of features unlocked: {1}",
                      UnlockManager::MAX_FEATURE_UNLOCK, opened.size()));
  }
  if (!opened.empty()) Start(Announce(std::move(opened)));
}

// Features without an icon of their own share one.
Engine::Task<Ptr<Sprite>> MultiUnlockController::LoadIcon(const UnlockableData& feature) {
  const Engine::TaskSource<Ptr<Sprite>> icon;
  const auto configuration = GetConfiguration<UnlockableConfiguration>();
  const bool isShared = feature.IconData.IsEmpty() && configuration && !configuration->DefaultIcon.IsEmpty();
  AssetBundleManager::Instance().LoadAssetAsync<Sprite>(
      isShared ? configuration->DefaultIcon.GetOr(feature.Icon()) : feature.Icon(),
      [icon](const Engine::Asset& loaded, const std::string&) { icon.SetResult(loaded.As<Sprite>()); });
  return icon.GetTask();
}

Engine::Routine MultiUnlockController::Announce(std::vector<Ptr<UnlockableData>> opened) {
  PopupMultiUnlockFeature::Features shown;
  for (const auto& feature : opened) {
    const Ptr<Sprite> icon = co_await LoadIcon(*feature);
    shown.push_back({icon, feature->TitleLocID});
  }
  co_await WaitForFreeScreen();
  const auto texts = GetConfiguration<UnlockableConfiguration>();
  const bool isSingle = opened.size() == 1;
  PopupMultiUnlockFeature::Open(isSingle ? opened.front()->TitleLocID : texts->DefaultTitle, shown,
                                isSingle ? texts->DefaultDescription : texts->DefaultMultiUnlockDescription);
}

}  // namespace Zal
