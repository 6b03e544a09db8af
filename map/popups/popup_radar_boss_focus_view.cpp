#include "map/popups/popup_radar_boss_focus_view.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "features/unlocks/unlock_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_tutorial.h"

namespace Zal {

void PopupRadarBossFocusView::Describe(Fields& fields) {
  fields("_closeButton", _closeButton);
  fields("_dinoName", _dinoName);
  fields("_dinoLevel", _dinoLevel);
  fields("_distanceText", _distanceText);
  fields("_unlockText", _unlockText);
  fields("_rewardPicture", _rewardPicture);
  fields("_rewardInfoButton", _rewardInfoButton);
}

void PopupRadarBossFocusView::OnEnabled() {
  FocusPopup::OnEnabled();
  CloseOnClick(_closeButton);
}

void PopupRadarBossFocusView::OnDisabled() {
  if (_dinoController) _dinoController->ResetFocusView();
  FocusPopup::OnDisabled();
}

void PopupRadarBossFocusView::SetPopupParameters(const Parameters& parameters) {
  _dinoController = parameters.getParam<Ref<RadarDinoController>>(RadarDinoController::CONTROLLER_KEY);
  const Ptr<RaidData> raid = _dinoController ? _dinoController->DinoPoint()->GetRaidData() : nullptr;
  if (!raid) return ClosePopup();
  _locationId = _dinoController->LocationId();
  const CreatureStaticData& boss = *_dinoController->DinoStaticData();
  _dinoName->SetText(Localize(boss.LocalizedKeyName));
  _dinoLevel->SetText(Localize("IDS_RAID_CREATURELEVEL", {raid->GetBossLevel()}));
  _unlockText->SetText(
      UnlockManager::Instance().IsRaidRarityUnlocked(*boss.Rarity()) ? "" : Localize("IDS_RAID_LOCKED"));
  ShowReward(*raid);
  ExplainRaids();
}

// Once, as soon as the player may take part in them.
void PopupRadarBossFocusView::ExplainRaids() {
  const bool isTold = PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted;
  if (isTold || !UnlockManager::Instance().IsUnlocked(Unlockable::Raid)) return;
  PopupTutorial::OpenRaidPopupTutorial();
  PopupTutorial::SetRaidTutoDone(true);
}

void PopupRadarBossFocusView::ShowReward(const RaidData& raid) {
  const Ptr<RewardData> reward = raid.GetNextPlayerReward();
  _rewardPicture->Owner().SetActive(bool(reward));
  _rewardInfoButton->Owner().SetActive(bool(reward));
  if (!reward) return;
  _rewardPicture->LoadRewardPreviewImage(reward);
  const auto& point = _dinoController->DinoPoint();
  _listeners.Add(_rewardInfoButton->Clicked, [data = point->GetRaidData()] { data->OpenRewardPreview(); });
}

void PopupRadarBossFocusView::UpdateView() {
  _dinoController->UpdateRotation();
  _distanceText->SetText(TextOfDistance(_dinoController->GetDistance()));
}

}  // namespace Zal
