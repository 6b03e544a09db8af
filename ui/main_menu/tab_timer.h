// A small timer over a tab of the bottom bar: how long something there still takes, and then that it can be collected.
// DefineOverTab (over_tabs.h) puts it there. It isn't to be seen without anything to wait for, nor where a banner of the
// tab's badge takes its place: that one gives way only to what can be collected.
#pragma once
#include <optional>

#include "ui/widgets/badges/call_to_action.h"
#include "ui/widgets/overhead_timer.h"

namespace Zal {

class TabTimer : public OverheadTimer {
 public:
  void ArrangeTemplate() override;

 protected:
  // Of the tab's badge.
  virtual CallToActionId::IdType Category() const = 0;
  // 0 when it can be collected; none while there is nothing.
  virtual std::optional<int64_t> SecondsLeft() = 0;

 private:
  void OnFirstFrame() override;
  void OnFrame() override;
};

}  // namespace Zal
