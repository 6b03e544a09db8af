// Whom the player has met or knows, to say that somebody's name offends him.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class RecentPlayerRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_playerButton", _playerButton); }
  void ArrangeTemplate() override { Engine::RectOf(*_playerButton).Stretch(); }
  void Show(const std::string& gamerId, const std::function<void()>& chosen);

 private:
  Ref<Button> _playerButton;
};

class PopupRecentPlayers : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupReportingGamerId";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  Engine::Routine ShowPlayers();

  Ref<Text> _title, _message;
  Ref<Engine::SceneObject> _players;
  Rows<RecentPlayerRow> _rows{_players};
  Ref<Text> _notListed;
  Ref<Button> _supportButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
