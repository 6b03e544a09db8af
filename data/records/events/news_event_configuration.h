// What the news are made of: the view for each kind of block.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class NewsComponentType : int32_t {
  Undefined,
  BodyText,
  Image,
  CardListGrid,
  Subtitle,
  TitleBar,
  Deeplink,
  StrikeEventTable,
  AbilityTable,
  WeeklyCalendar,
  IconTable
};
EnumerationNames NamesOf(NewsComponentType);
// For the log.
std::string_view TextOf(NewsComponentType type);

struct NewsEventConfiguration : Record {
  TemplateLink FeaturedNewsPrefab;
  TemplateLink ComponentBodyTextPrefab;
  TemplateLink ComponentSubtitlePrefab;
  TemplateLink ComponentTitleBarPrefab;
  TemplateLink ComponentImagePrefab;
  TemplateLink ComponentCardListGridPrefab;
  TemplateLink ComponentDeeplinkPrefab;
  TemplateLink ComponentWeeklyCalendarPrefab;
  TemplateLink ComponentStrikeTablePrefab;
  TemplateLink ComponentAbilityTablePrefab;
  TemplateLink ComponentIconTablePrefab;
  std::vector<ImageLink> PVEDifficultyIcons;  // from the easiest on

  // Empty for a kind without a view. Undefined is told to the log, too.
  TemplateLink GetComponentPrefab(NewsComponentType type) const;
  // Empty when the list is shorter.
  ImageLink GetPveDifficultyIcon(size_t difficulty) const;

  void Describe(Fields& fields) override;
};
using NewsEventConfigurationWrapper = AuthoredObjectWrapper<NewsEventConfiguration>;

}  // namespace Zal
