#include "social/names/popup_choose_picture.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "engine/interface/layout_group.h"
#include "social/gamer_id_provider.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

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
  _pictureButton->Owner().GetBelow<Text>(Engine::Search::All)->SetText("");
  _pictureButton->SetInteractable(!isChosen);
  _picture->ShowPlayerBadge(iconIndex);
}

// --- All of them

void PopupChoosePicture::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_pictures", _pictures);
  fields("_closeButton", _closeButton);
}

void PopupChoosePicture::ArrangeTemplate() {
  auto& grid = _pictures->Add<Engine::GridLayoutGroup>();
  grid.CellSize = {180, 180};
  grid.Spacing = {16, 16};
  grid.Constraint = Engine::GridConstraint::FixedColumnCount;
  grid.ConstraintCount = 4;
  grid.ChildAlignment = Engine::TextAlignment::Centre;
}

void PopupChoosePicture::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_PICK_AN_IMAGE"));
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &PopupChoosePicture::ShowPictures);
  ShowPictures();
}

void PopupChoosePicture::ShowPictures() {
  DataManager& data = DataManager::Instance();
  std::vector<Ptr<PlayerBadgeData>> pictures = data.GetLegacyPlayerIcons();
  std::ranges::sort(pictures, {}, [](const auto& picture) { return picture->IconIndex; });
  std::ranges::copy(data.GetBadges(), std::back_inserter(pictures));
  std::erase_if(pictures, [&data](const auto& picture) {
    return !RunningGame::Current().OwnsCollectible(data.GetGuid(*picture));
  });
  const int64_t own = GamerIdProvider::Instance().GetMyGamerInfo().begin()->second.IconId;
  _cells.Show(pictures, [this, own](PictureCell& cell, const Ptr<PlayerBadgeData>& picture) {
    cell.Show(picture->IconIndex, picture->IconIndex == own);
    cell.Chosen.Clear();
    cell.Chosen.Add([this](int32_t iconIndex) { Start(Choose(iconIndex)); });
  });
}

Engine::Routine PopupChoosePicture::Choose(int32_t iconIndex) {
  const InputBlock wait("Picture being chosen");
  const Engine::Task<bool> changed = GamerIdProvider::ChangeIcon(iconIndex);
  if (co_await changed) co_return ClosePopup();
  ToasterNotificationCenter::Instance().Post("IDS_GENERIC_FAIL_ERROR", ToasterLevel::Error);
}

}  // namespace Zal
