// Where the data manager finds tutorials, their steps and what is said in them.
#include "data/manager/data_manager.h"
#include "data/records/map/tutorial_battle_data.h"
#include "data/records/tutorials/tutorial_data.h"

namespace Zal {

std::vector<Ptr<TutorialData>> DataManager::GetAllTutorials() { return Data.TutorialData.Records(); }

std::string DataManager::GetTutorialId(const TutorialData& tutorial) {
  return Data.TutorialData.GuidOf(tutorial);
}

std::string DataManager::GetTutorialStepId(const TutorialStepData& step) {
  return Data.TutorialStepData.GuidOf(step);
}

Ptr<TutorialBattleData> DataManager::GetBattleTutorial(const std::string& guid) {
  return Data.TutorialBattleData.Find(guid);
}

// Follows a link, since dialogs may come from elsewhere than the dialogs' own table.
Ptr<TutorialDialogData> DataManager::GetTutorialBattleDialog(const std::string& guid) {
  return DataLink<TutorialDialogData>(guid).Get();
}

}  // namespace Zal
