// A badge that hangs out a banner in place of its number while there is something special, with words of its own for
// each thing. Everything else is counted as usual.
//
//   _battleBadge->PutOn(*_battleTab, {CallToActionId::Battle});
//   _battleBadge->AddBanner(CallToActionHelper::BACK_TO_CAMPAIGN_BANNER, "IDS_BACK_TO_CAMPAIGN");
#pragma once
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/overhead_timer.h"

namespace Zal {

class BannerCallToActionNotification : public CallToActionNotification {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // What the banner says for what was filed under this key. Without such words it shows the thing's message; what has none,
  // either, is counted as usual.
  void AddBanner(std::string key, std::string locId);
  // While it is taken in, such as where it would cover something, everything is counted as usual.
  void TakeBannerIn(bool isTakenIn);
  Engine::RectTransform& Banner() const { return _banner->Rect(); }
  // What hangs out the banner.
  LevelType BannerLevel = LevelType::Special;
  // While this timer has something to show, it is shown in place of the number. May be none.
  Engine::Ref<OverheadTimer> Timer;

  void Refresh() override;

 private:
  struct Words {
    void Describe(Engine::Fields& fields);
    std::string Key, LocId;
  };
  std::string TextOfBanner() const;

  Engine::Ref<Engine::GradientImage> _banner;
  Engine::Ref<Engine::Text> _bannerText;
  std::vector<Words> _words;
  bool _isTakenIn = false;
};

}  // namespace Zal
