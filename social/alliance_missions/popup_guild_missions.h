// The missions of the player's alliance: a card for each track, and the time until the next ones.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/scroll_view.h"
#include "social/alliance_missions/tier_track_card.h"
#include "ui/popups/popup.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupGuildMissions : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildMissions";
  // Nothing for who is in no alliance.
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;

 private:
  void OnCreated() override;
  void Refresh();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _hint;
  Ref<Timer> _timerText;
  Ref<Engine::ScrollView> _scrollRect;
  Ref<Button> _closeButton;

  Ref<Engine::SceneObject> _container;
  Rows<TierTrackCard> _cards{_container};
};

}  // namespace Zal
