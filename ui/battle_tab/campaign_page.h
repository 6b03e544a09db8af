// The page of the campaign: the chapter that its map shows, over the map itself. A tap on the chapter leads to all others.
#pragma once
#include "features/campaign/chapter_row.h"

namespace Zal {

class CampaignPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // A badge for those who haven't played a mission for some days, until they come here.
  static void RemindOfMissions();

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowChapter();

  Engine::Ref<ChapterRow> _chapter;
  Engine::Listeners _listeners;
};

}  // namespace Zal
