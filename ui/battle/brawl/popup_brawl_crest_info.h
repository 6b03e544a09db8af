// Tells what the crests are that brawls bring. While they can be exchanged, a second page says what the player's own would
// bring, and for how long.
#pragma once
#include "ui/widgets/multi_panel_controller.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupBrawlCrestInfoPageOne : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_description", _description); }

 private:
  void OnCreated() override;

  Ref<Text> _description;
};

class PopupBrawlCrestInfoPageTwo : public Engine::Component {
 public:
  void Describe(Fields& fields) override;

 private:
  void OnCreated() override;

  Ref<Text> _description;
  Ref<Text> _brawlCrestAmount, _softcashAmount;
  Ref<Timer> _countDownTimer;
};

class PopupBrawlCrestInfoController : public MultiPanelController {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBrawlCrestInfo";

 protected:
  void OnFirstFrame() override;
};

}  // namespace Zal
