#include "social/friends/popup_sort_friends.h"

#include "core/util/localize.h"
#include "events/friend_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr Key<PeopleOrder> ORDER = "Order";

}  // namespace

void PopupSortFriends::Open(const PeopleOrder& order) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ORDER, order);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupSortFriends::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_nameButton", _nameButton);
  fields("_allianceButton", _allianceButton);
  fields("_trophiesButton", _trophiesButton);
  fields("_closeButton", _closeButton);
}

void PopupSortFriends::SetPopupParameters(const Parameters& parameters) {
  _order = parameters.getParam(ORDER);
  _title->SetText(Localize("IDS_FRIENDS_SORT_TITLE"));
  CloseOnClick(_closeButton);
  _listeners.Add(_nameButton->Clicked, [this] { Choose(UserSortingType::Name); });
  _listeners.Add(_allianceButton->Clicked, [this] { Choose(UserSortingType::AllianceName); });
  _listeners.Add(_trophiesButton->Clicked, [this] { Choose(UserSortingType::Trophies); });
  ShowOrder();
}

void PopupSortFriends::ShowOrder() {
  const auto show = [this](const Ref<Button>& button, const char* key, UserSortingType type) {
    const bool isForwards = _order.Direction == SortingDirection::Forwards;
    const std::string mark = _order.Type != type ? "" : isForwards ? "  ↓" : "  ↑";
    SetLabel(*button, Localize(key) + mark);
  };
  show(_nameButton, "IDS_GAMER_ID_NICKNAME", UserSortingType::Name);
  show(_allianceButton, "IDS_GUILD", UserSortingType::AllianceName);
  show(_trophiesButton, "IDS_MISCELLANEOUS_TROPHIES", UserSortingType::Trophies);
}

void PopupSortFriends::Choose(UserSortingType type) {
  const bool isTurned = _order.Type == type && _order.Direction == SortingDirection::Forwards;
  _order = {type, isTurned ? SortingDirection::Backwards : SortingDirection::Forwards};
  ShowOrder();
  EventDelegate::FireUserSortingPopupChanged(_order.Type, _order.Direction, "");
}

}  // namespace Zal
