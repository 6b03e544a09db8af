// The news of the news centre. Each is a live event that says how it is announced in the list, and which blocks it is made
// of. What opens with the player's level is news, too.
#pragma once
#include "features/news/news_calendar.h"
#include "features/unlocks/unlock_manager.h"

namespace Zal {

// For analytics alone.
enum class NewsType : int32_t {
  AllianceChampionshipActive,
  AllianceChampionshipEnding,
  AllianceMissionRewardChange,
  CommunitySpotlight,
  DailyMissionRewardChange,
  EsdShowcase,
  GeneralAnnouncement,
  GeneralLiveOpsEvent,
  GeneralMaintenance,
  HowToPlay,
  HybridPursuit,
  NewCreatureHighlight,
  NewFeatureHighlight,
  Offer,
  Raid,
  ReleaseNotes,
  SeasonActive,
  SeasonEnding,
  SocialCallout,
  Survey,
  TournamentActive,
  TournamentEnded,
  TournamentTeaser,
  WeeklyCalendar,
  WelcomeBack,
  WelcomeBackGuide,
  WelcomeBackRecap
};
EnumerationNames NamesOf(NewsType);
std::string TextOf(NewsType type);

struct NewsCenterBaseEvent : Orvex::GlimraEvent {
  std::string NewsItemName;  // for analytics
  Zal::NewsType NewsType = Zal::NewsType::GeneralAnnouncement;
  Ptr<GlimraComponentText> Title, ShortDescription;
  std::string PreviewImageCDNPath, BannerImageCDNPath;
  // In the list: a banner with a text, or else the time that is left.
  bool ShowBanner = false;
  Ptr<GlimraComponentText> BannerText;
  bool ShowTimer = false;
  std::string TimerPreTextID;
  bool HideForCoppa = false;
  Orvex::DateTime Date;  // of a feature's news; else the event's begin counts

  // Whether the player may see it. Logs what is wrong.
  virtual bool IsValid() const;
  virtual NewsBlocks GetBlocks() const = 0;

  std::string GetTitle() const;
  std::string GetShortDescription() const;
  std::string GetDate() const;
  bool IsNewsRead() const;

  void Describe(Fields& fields) override;
};
using NewsList = std::vector<Ptr<NewsCenterBaseEvent>>;

struct NewsCenterGenericEvent : NewsCenterBaseEvent {
  std::optional<NewsComponentFlatteners> Components;

  bool IsValid() const override;
  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of any blocks"; }
  void Describe(Fields& fields) override;
};

// For players who have been away.
struct NewsCenterWelcomeBackGuideEvent : NewsCenterGenericEvent {
  std::string GetDescription() const override { return "News that help a returning player to begin again"; }
};
struct NewsCenterWelcomeBackRecapEvent : NewsCenterGenericEvent {
  std::string GetDescription() const override { return "News of what a returning player has missed"; }
};

// --- Those with fixed blocks

struct NewsCenterAllianceMissionEvent : NewsCenterBaseEvent {
  Ptr<GlimraComponentDeeplink> DeepLink;
  Ptr<GlimraComponentText> BodyText, Subtitle1, Subtitle2;
  Ptr<GlimraComponentCardListGrid> CardList1, CardList2;

  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of alliance missions"; }
  void Describe(Fields& fields) override;
};

struct NewsCenterHybridPursuitEvent : NewsCenterBaseEvent {
  Ptr<GlimraComponentText> BodyText, BodyText2;
  Ptr<GlimraComponentCardListGrid> CardList;

  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of the ingredients of a hybrid"; }
  void Describe(Fields& fields) override;
};

struct NewsCenterNewCreatureEvent : NewsCenterBaseEvent {
  Ptr<GlimraComponentText> BodyText;
  Ptr<GlimraComponentCardListGrid> CardList;
  Ptr<GlimraComponentDeeplink> Deeplink;

  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of a creature"; }
  void Describe(Fields& fields) override;
};

struct NewsCenterSaleEvent : NewsCenterBaseEvent {
  Ptr<GlimraComponentDeeplink> DeepLink;
  Ptr<GlimraComponentText> BodyText;

  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of something in the store"; }
  void Describe(Fields& fields) override;
};

struct NewsCenterSpecialEvent : NewsCenterBaseEvent {
  Ptr<GlimraComponentDeeplink> DeepLink;
  Ptr<GlimraComponentText> BodyText;

  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of a special event"; }
  void Describe(Fields& fields) override;
};

struct NewsCenterWeeklyCalendarEvent : NewsCenterBaseEvent {
  NewsComponentFlatteners HeaderComponents, FooterComponents;
  Ptr<GlimraComponentWeeklyCalendar> CalendarDays;

  NewsBlocks GetBlocks() const override;
  std::string GetDescription() const override { return "News of a week"; }
  void Describe(Fields& fields) override;
};

// None, and a message, for what can't be read.
Ptr<NewsCenterBaseEvent> ReadUnlockNews(const UnlockNews& news);

}  // namespace Zal
