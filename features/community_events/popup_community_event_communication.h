// Tells of a community event: that it has begun, that its counter closes soon, or that it has closed.
#pragma once
#include "data/records/events/community_event.h"
#include "engine/interface/image.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupCommunityEventCommunication : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCommunityEventCommunication";
  enum class LayoutType : int32_t { NewEvent, EndingSoon, Ended };

  // The time is until the counter closes, in milliseconds.
  static void Open(LayoutType layout, const Ptr<CommunityEvent>& event, int64_t timeLeft);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  static constexpr Key<LayoutType> LAYOUT_TYPE = "LAYOUT_TYPE";
  static constexpr Key<Ptr<CommunityEvent>> EVENT = "event";
  static constexpr Key<int64_t> TIME_REMAINING_MS = "TimeRemainingMs";

  Ref<Text> _title;
  Ref<NewsPicture> _picture;
  Ref<Text> _eventName, _description;
  Ref<Engine::GradientImage> _timerGround;
  Ref<Timer> _timerText;
  Ref<Button> _goButton, _closeButton;
};

}  // namespace Zal
