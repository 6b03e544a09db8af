// A German player looks at each page of the main menu and at what the map offers, and reads no field's name anywhere.
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/main_menu/map_buttons.h"

namespace Zal {
namespace {

class GermanJourney : public GameFixture {
 protected:
  GermanJourney() { setenv("LC_ALL", "de_DE.UTF-8", 1); }
  ~GermanJourney() override { unsetenv("LC_ALL"); }
};

TEST_F(GermanJourney, EverythingHasAText) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 15, .Fortune = Backend::Fortune::Rich});
  for (const int32_t page :
       {MainMenuIndexes::STORE_INDEX, MainMenuIndexes::ROSTER_INDEX, MainMenuIndexes::BATTLE_INDEX,
        MainMenuIndexes::SOCIAL_INDEX, MainMenuIndexes::MAP_INDEX}) {
    ASSERT_TRUE(TurnToPage(page));
    _world->Step(30, 0.05f);
    LeavePicture("GermanPage" + std::to_string(page));
  }
  ASSERT_EQ(Localize("IDS_CANCEL"), "Abbrechen");
  for (const char* name : {"_mailButton", "_inventoryButton", "_trackerButton"}) {
    ASSERT_TRUE(_world->Find<MapButtons>()->Find(MapButtonPlace::Mail)) << "the menu unfolds";
    for (const auto& button : _world->FindAll<Engine::Button>()) {
      if (button->Name() != name) continue;
      ASSERT_TRUE(RunUntil([&] { return Engine::WhatBlocksTap(*button).empty(); })) << name;
      Engine::Tap(*button);
      break;
    }
    _world->Step(20, 0.05f);
    ASSERT_TRUE(PopupManager::Instance().IsPopupOpen()) << name;
    LeavePicture(std::string("German") + name);
    for (int i = 0; i < 3 && PopupManager::Instance().IsPopupOpen(); i++) {
      Engine::PressBackButton();
      _world->Step(10, 0.05f);
    }
  }
}

}  // namespace
}  // namespace Zal
