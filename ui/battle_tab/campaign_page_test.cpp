#include "ui/battle_tab/campaign_page.h"

#include "core/util/localize.h"
#include "features/campaign/campaign_manager.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

class CampaignPageTest : public GamePopupFixture {
 protected:
  CampaignPageTest() {
    _world.AddObject("States").Add<GameStateController>();
    PlayerSave::Instance().Set(CampaignProgression());
    Progress().CampaignDataGuid = "campaign";
  }
  static CampaignProgression& Progress() { return PlayerSave::Instance().Get<CampaignProgression>(); }

  CampaignManager& _campaign = _world.AddObject("Campaign").Add<CampaignManager>();
};

TEST_F(CampaignPageTest, ThePlayerReadsInWhichPartOfTheCampaignHeIsAndWhenHeIsThroughIt) {
  EXPECT_EQ(CampaignPage::DescribeState(), Localize("IDS_COURSE_1"));
  Progress().ClearedChapters = {"chapter_meadow", "chapter_brook"};
  _campaign.SwitchChapter("chapter_highland");
  EXPECT_EQ(CampaignPage::DescribeState(), Localize("IDS_COURSE_2"));
  for (const auto& [guid, chapter] : GetTable<CampaignChapterData>())
    Progress().ClearedChapters.push_back(guid);
  for (const std::string& mission : CampaignManager::States().Campaign().GetAllMissions())
    Progress().MakeMissionProgression(mission).BaseMissionNotDone = false;
  EXPECT_EQ(CampaignPage::DescribeState(), Localize("IDS_COMPLETED"));
}

}  // namespace Zal
