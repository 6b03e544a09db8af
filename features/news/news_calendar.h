// The calendar of a week within the news: what each day brings. Lists of mixed blocks stand here, too.
#pragma once
#include <array>

#include "features/news/news_components.h"

namespace Zal {

class GlimraComponentWeeklyCalendar;

// One block of a list in which each may be of another kind.
struct NewsComponentFlattener : Orvex::GlimraObject {
  void Describe(Fields& fields) override;
  // The component is none when the event lacks it.
  NewsBlock GetBlock() const;

  NewsComponentType Type = NewsComponentType::BodyText;
  Ptr<Zal::GlimraComponentText> Subtitle, TitleBar, BodyText;
  Ptr<GlimraComponentImage> Image;
  Ptr<GlimraComponentCardListGrid> CardListGrid;
  Ptr<GlimraComponentDeeplink> Deeplink;
  Ptr<GlimraComponentAbility> Ability;
  Ptr<GlimraComponentStrikeTable> StrikeTable;
  Ptr<GlimraComponentIconTable> IconTable;
  Ptr<GlimraComponentWeeklyCalendar> WeeklyCalendar;
};
using NewsComponentFlatteners = std::vector<Ptr<NewsComponentFlattener>>;
void AddBlocks(const NewsComponentFlatteners& flatteners, NewsBlocks& blocks);

struct CalendarDayObject : Orvex::GlimraObject {
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const;
  // What there is, from the top down.
  NewsBlocks GetDailyNewsInfo() const;

  std::string DayLocId;
  int32_t CalDayNum = 0;  // of the month
  Ptr<GlimraComponentText> TitleBar;
  bool SupplyDropToggle = true;
  Ptr<GlimraComponentText> SupplyDropSubtitle, SupplyDropBodyText;
  Ptr<GlimraComponentCardListGrid> SupplyDropCardList;
  bool StrikeEventToggle = true;
  Ptr<GlimraComponentText> StrikeEventSubtitle, StrikeEventBodyText;
  Ptr<GlimraComponentStrikeTable> StrikeEventTable;
  bool TreasureChaseToggle = true;
  Ptr<GlimraComponentText> TreasureChaseSubtitle, TreasureChaseBodyText;
  Ptr<GlimraComponentImage> TreasureChaseImage;
  NewsComponentFlatteners AdditionalComponents;
};

class GlimraComponentWeeklyCalendar : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  // From Monday to Sunday.
  std::array<Ptr<CalendarDayObject>, 7> Days;
};

}  // namespace Zal
