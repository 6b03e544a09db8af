#include "social/names/popup_choose_picture.h"

#include <algorithm>

#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "engine/interface/layout_group.h"
#include "events/name_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

constexpr Key<PictureTab> TAB = "Tab";

}  // namespace

// --- One picture

void PictureCell::Describe(Fields& fields) {
  fields("_pictureButton", _pictureButton);
  fields("_picture", _picture);
}

void PictureCell::ArrangeTemplate() {
  constexpr float EDGE = 24;
  Engine::RectOf(*_pictureButton).Stretch();
  Engine::RectTransform& picture = Engine::RectOf(*_picture);
  picture.Stretch();
  picture.SetOffsetMin({EDGE, EDGE});
  picture.SetOffsetMax({-EDGE, -EDGE});
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
}

void PictureCell::OnEnabled() {
  _listeners.Add(_pictureButton->Clicked, [this] { Chosen.Raise(_iconIndex); });
}

void PictureCell::Show(int32_t iconIndex, bool isChosen) {
  _iconIndex = iconIndex;
  SetLabel(*_pictureButton, "");
  _pictureButton->SetInteractable(!isChosen);
  ShowPlayerBadge(*_picture, iconIndex, RunningGame::Current().AccountId());
}

// --- All of them

namespace {

using Pictures = std::vector<Ptr<PlayerBadgeData>>;

Pictures PicturesForEverybody() {
  Pictures pictures = DataManager::Instance().GetLegacyPlayerIcons();
  std::ranges::sort(pictures, {}, [](const auto& picture) { return picture->IconIndex; });
  return pictures;
}

}  // namespace

std::vector<Ptr<PlayerBadgeData>> OwnBadges() {
  Pictures badges;
  for (const auto& owned : PlayerSave::Instance().CollectibleSave.OwnedCollectibles())
    if (const auto badge = owned.As<PlayerBadgeData>(); badge && !badge->IsLegacyIcon)
      badges.push_back(badge);
  std::ranges::reverse(badges);
  return badges;
}

void PopupChoosePicture::Open(PictureTab tab) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TAB, tab);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupChoosePicture::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_everybodysTab", _everybodysTab);
  fields("_badgesTab", _badgesTab);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_message", _message);
  fields("_pictures", _pictures);
  fields("_closeButton", _closeButton);
}

void PopupChoosePicture::ArrangeTemplate() {
  _tabs->AddTab(PictureTab::ForEverybody, *_everybodysTab);
  _tabs->AddTab(PictureTab::Badges, *_badgesTab);
  Engine::GridLayoutGroup::AddTo(*_pictures, {180, 180}, {16, 16}, 4, Engine::TextAlignment::Centre);
}

void PopupChoosePicture::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_PICK_AN_IMAGE"));
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &PopupChoosePicture::ShowPictures);
  _listeners.Add(_tabs->Selected, [this](PictureTab tab) {
    EventDelegate::FireLegacyIconBadgeTabSelected(tab == PictureTab::Badges ? LegacyIconBadgeTab::Badge
                                                                            : LegacyIconBadgeTab::Legacy);
    ShowPictures();
  });
  ShowPictures();
}

void PopupChoosePicture::SetPopupParameters(const Parameters& parameters) {
  _tabs->Select(parameters.getParam(TAB));
}

void PopupChoosePicture::ShowPictures() {
  const auto ownBadges = OwnBadges();
  const bool isOfBadges = _tabs->Current() == PictureTab::Badges;
  const auto label = [](Engine::Toggle& tab, const std::string& text) { SetLabel(tab, text); };
  label(*_everybodysTab, Localize("IDS_PICTURES_FOR_EVERYBODY"));
  label(*_badgesTab,
        Localize("IDS_PICTURES_BADGES", {ownBadges.size(), DataManager::Instance().GetBadges().size()}));
  _message->SetText(isOfBadges && ownBadges.empty() ? Localize("IDS_PICTURES_NO_BADGE") : "");
  const auto pictures = isOfBadges ? ownBadges : PicturesForEverybody();
  const int64_t own = GamerIdProvider::Instance().MyGamerInfo().IconId;
  _cells.Show(pictures, [this, own](PictureCell& cell, const Ptr<PlayerBadgeData>& picture) {
    cell.Show(picture->IconIndex, picture->IconIndex == own);
    cell.Chosen.Clear();
    cell.Chosen.Add([this](int32_t iconIndex) { Start(Choose(iconIndex)); });
  });
}

Engine::Routine PopupChoosePicture::Choose(int32_t iconIndex) {
  const InputBlock wait("Picture being chosen");
  EventDelegate::FireChangePlayerBadge(DataManager::Instance().GetPlayerBadgeDataFromIconIndex(iconIndex));
  if (co_await GamerIdProvider::ChangeIcon(iconIndex)) co_return ClosePopup();
  EventDelegate::TellFailure();
}

}  // namespace Zal
