// A day of a calendar: what it brings, when, and how far the player is with it. Who taps a day that he can't collect sees
// what is in its incubator, or reads that he has no room.
//
//   cell.Show(*day);                                  // any IRewardItem
//   cell.SetCaption(Localize("IDS_DAILYLOGIN_DAY", {3}));
//   cell.SetLook(CalendarCell::Look::Ready);
//   cell.SetFits(false);                             // he has no room for it
//   cell.OnCollect = [this] { Start(Collect()); };
#pragma once
#include <functional>

#include "data/records/resources/reward_data.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class CalendarCell : public Engine::Component {
 public:
  static constexpr float WIDTH = 112, HEIGHT = 176;
  enum class Look { Ahead, Next, Ready, Collected, Missed };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const IRewardItem& item);
  void Show(const Engine::Ptr<RewardData>& reward, int64_t amount);
  void Show(const ResourceTypeData& resource, int64_t amount);
  void SetCaption(const std::string& text) { _caption->SetText(text); }
  // Better days are golden.
  void SetLook(Look look, bool isSpecial = false);
  Look GetLook() const { return _look; }
  // Marks what the player has no room for, unless he has collected it: after SetLook.
  void SetFits(bool fits) { _fullBagIcon->Owner().SetActive(!fits && _look != Look::Collected); }

  std::function<void()> OnCollect;

 private:
  void OnEnabled() override { _listeners.Add(_button->Clicked, this, &CalendarCell::OnPressed); }
  void OnPressed();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Text> _caption, _amount;
  Engine::Ref<Engine::CanvasGroup> _pictureGroup;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Image> _doneIcon, _fullBagIcon;
  Engine::Ptr<RewardData> _reward;
  Look _look = Look::Ahead;
};

}  // namespace Zal
