// Whom the player can invite to his lobby: his friends and the members of his alliance, each with a mark when he is chosen, and
// with what helps to choose. Who holds one down sees his profile. Opened from a free place of the lobby, or by who would fight
// alone. Who has neither friends nor an alliance is led to where he finds some.
#pragma once
#include "engine/scene/template.h"
#include "features/raids/lobby/lobby_controller.h"
#include "social/presence/presence_status.h"
#include "ui/popups/popup.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

// A friend in the list.
class LobbyInviteFriendCell : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(int64_t account, const std::string& name);
  // While as many are chosen as can be, the others wait.
  void SetState(bool isSelected, bool isPlaceAvailable);
  void ShowPresence(PresenceStatus presence);
  // His alliance may be none, and his score in the season 0.
  void ShowDetails(const std::string& alliance, int64_t score);
  int64_t Account() const { return _account; }
  Engine::Event<int64_t> Clicked;

 private:
  void OnEnabled() override;
  void ShowLabel();

  Ref<Button> _toggleSelectPlayer;
  Ref<HoldEventTrigger> _touch;  // on the same button
  int64_t _account = 0;
  std::string _name, _alliance;
  int64_t _score = 0;
  PresenceStatus _presence = PresenceStatus::Offline;
  bool _isSelected = false;
};

class PopupLobbyInvitePlayer : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLobbyInvitePlayer";
  static constexpr Key<Ref<LobbyController>> LOBBY_CONTROLLER_KEY = "LOBBY_CONTROLLER_KEY";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  static int64_t MostAtOnce();
  void OnFriendsKnown();
  void OnPresenceChanged(int64_t account, PresenceStatus presence);
  Engine::Task<> ShowNames(std::vector<int64_t> accounts);
  Engine::Task<> ShowDetails(std::vector<int64_t> accounts);
  void AddCell(int64_t account, const std::string& name);
  void OnSelectPlayer(int64_t account);
  void ShowSelection();
  void OnInvitePlayers();
  void OfferAlliance();

  Ref<Text> _title, _message;
  Ref<Engine::SceneObject> _container;
  Ref<Button> _inviteButton, _allianceButton, _closeButton;
  Engine::Template<LobbyInviteFriendCell> _cellTemplate;

  Ref<LobbyController> _lobbyController;
  std::vector<Ref<LobbyInviteFriendCell>> _cells;
  std::vector<int64_t> _selected;
};

}  // namespace Zal
