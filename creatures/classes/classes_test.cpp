#include "core/util/localize.h"
#include "creatures/classes/popup_class_info.h"
#include "data/manager/data_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

using ClassInfoTest = GamePopupFixture;

TEST_F(ClassInfoTest, TheChartLeadsFromClassToClass) {
  auto& classes = DataManager::Instance().Data.CreatureClasses;
  PopupClassInfo::OpenPopup(classes.Find("class_raider"), PopupClassInfo::Exit::Back);
  EXPECT_EQ(TextOf("_title"), Localize("IDS_CLASS_RAIDER"));
  SeePopup();
  for (const auto& icon : _popups.GetLastPopupOpened()->GetAllBelow<CreatureClassIcon>()) {
    const std::string former = TextOf("_title");
    Engine::Tap(icon);
    EXPECT_NE(TextOf("_title"), former);
  }
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
