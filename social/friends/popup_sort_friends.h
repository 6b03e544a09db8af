// In which order the player wants to see his friends. The same once more turns it round.
#pragma once
#include "social/friends/people.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupSortFriends : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSortingFriends";
  // What he chooses is told by EventDelegate::UserSortingPopupChanged.
  static void Open(const PeopleOrder& order);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowOrder();
  void Choose(UserSortingType type);

  PeopleOrder _order;
  Ref<Text> _title;
  Ref<Button> _nameButton, _allianceButton, _trophiesButton, _closeButton;
};

}  // namespace Zal
