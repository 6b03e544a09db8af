// For tests of popups that need the game's data and content, read what the player reads, or are only for players
// who have done the first tutorial. With PICTURES_IN=German, pictures are in German.
#pragma once
#include "base/localisation/authored_texts.h"
#include "base/localisation/localization_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/folder.h"
#include "session/player/player_facts.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {

class GamePopupFixture : public PopupFixture {
 protected:
  struct ExperiencedPlayer : PlayerFacts {
    ExperiencedPlayer() : PlayerFacts(PlayerSave::Instance()) {}
    bool IsTutorialComplete() const override { return HasDoneTutorial; }
    bool IsSwitchedOff(std::string_view part) const override { return part == SwitchedOff; }
    bool HasDoneTutorial = true;
    std::string SwitchedOff;
  };

  GamePopupFixture() {
    const Engine::Folder assets("assets");
    const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(assets)));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    const char* language = std::getenv("PICTURES_IN");
    _world.AddObject("Texts").Add<Orvex::LocalizationManager>().Load(
        Orvex::JsonValue(Orvex::AuthoredTexts(assets).Read(language ? language : "English")).ToJson());
    AddMadeContent(_world);
    _world.AddObject("Content").Add<AssetBundleManager>();
  }
  static Zal::PlayerStatus& Status() { return *PlayerSave::Instance().PlayerStatus; }

  ExperiencedPlayer _player;
};

}  // namespace Zal
