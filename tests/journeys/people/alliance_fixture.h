// For journeys in alliances: finds its way about the alliance's tab and popups.
#pragma once
#include "devtools/menus/people/people_menus.h"  // brings what developers may do to alliances
#include "engine/interface/input_field.h"
#include "events/friend_events.h"
#include "social/alliance/screens/guild_navigation.h"
#include "social/alliance/screens/popup_guild_member.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "tests/journeys/fixtures/shared_backend.h"

namespace Zal {

class AllianceFixture : public SharedBackendFixture {
 protected:
  static const GuildProvider& Guild() { return GuildProvider::Instance(); }
  Engine::SceneObject& Page() { return _world->Find<GuildNavigation>()->Owner(); }
  bool OpenTab() {
    if (!TurnToPage(MainMenuIndexes::SOCIAL_INDEX)) return false;
    EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
    return RunUntil([this] { return bool(_world->Find<GuildNavigation>()); });
  }
  // The row of an alliance, or of somebody; none when it isn't listed.
  template <class Row>
  Engine::Ref<Engine::SceneObject> RowOf(const std::string& name) {
    for (const auto& row : _world->FindAll<Row>())
      if (Orvex::FindObject(row->Owner(), "_name")->template Get<Engine::Text>()->GetText() == name)
        return row->Owner();
    return nullptr;
  }
  template <class Row>
  bool See(const std::string& name) {
    return RunUntil([&, this] { return bool(RowOf<Row>(name)); });
  }
  bool SeesPopup(std::string_view popup) {
    if (!RunUntil([popup] { return PopupManager::Instance().IsPopupOpen(popup); })) return false;
    _world->Step(20, 0.05f);
    return true;
  }
  static Engine::SceneObject& Popup(std::string_view id) {
    return *PopupManager::Instance().GetPopupById(id);
  }
  static void Type(Engine::SceneObject& screen, const char* field, const std::string& text) {
    Orvex::FindObject(screen, field)->Get<Engine::InputField>()->SetText(text);
  }
  void TapRow(Engine::SceneObject& row) {
    Engine::PointerEvent tap;
    row.Get<PersonRow>()->OnPointerClick(tap);
    _world->Step(10, 0.05f);
  }
};

}  // namespace Zal
