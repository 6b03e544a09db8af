// The page of the campaign: all its chapters in a row, over the map of one of them.
#pragma once
#include "features/campaign/chapter_strip.h"

namespace Zal {

class CampaignPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // A badge for those who haven't played a mission for some days, until they come here.
  static void RemindOfMissions();
  // The part of the campaign that its map shows, or that he has been through all of it; empty without a campaign.
  static std::string DescribeState();

 private:
  void OnEnabled() override;
  void ShowChapters();

  Engine::Ref<ChapterStrip> _chapters;
};

}  // namespace Zal
