// The player chooses the creature whose DNA he asks his alliance for. Some kinds can be asked for only once a week.
#pragma once
#include "core/params/parameter_key.h"
#include "creatures/picker/choose_creature_popup.h"
#include "data/records/social/social_gifting.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupRequestDonation : public ChooseCreaturePopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRequestDonation";
  static constexpr Key<SocialGiftType> TYPE_KEY = "dspt";

  static void Open(SocialGiftType type);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnFirstFrame() override;
  void ShowTimer();
  void OnPicked(const Engine::Ptr<Creature>& creature);
  Engine::Routine Request();

  Ref<Timer> _timerText;
  Ref<Button> _requestButton;
  SocialGiftType _type = SocialGiftType::DailyGift;
};

}  // namespace Zal
