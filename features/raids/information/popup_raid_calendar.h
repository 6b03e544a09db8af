// Which raids there are on which day of the week. A tap on one tells more of it.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "data/forward.h"
#include "data/records/map/raid_schedule.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class RaidCalendarDayController : public Engine::Component {
 public:
  static constexpr float SIZE = 0.74f;  // of the cards, as long as all fit beside one another
  static constexpr float HEIGHT = CreatureCard::HEIGHT * SIZE + 16;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Initialize(const RaidDailyData& day, bool isToday);

 private:
  Ref<Text> _dayText;
  Ref<Engine::SceneObject> _list;
  Rows<CreatureSlot> _raids{_list};
};

class PopupRaidCalendar : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRaidCalendar";
  static constexpr Key<std::vector<RaidDailyData>> RAID_CALENDAR_DATA_PARAM = "RaidCalendarDataParam";
  static constexpr Key<int32_t> TODAY_PARAM = "RaidCalendarToday";  // its RaidDailyData::DayOfWeek

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void ClosePopup() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Engine::Image> _background;
  Ref<Text> _title;
  std::vector<Ref<RaidCalendarDayController>> _days;
  Ref<Button> _closeButton;
};

}  // namespace Zal
