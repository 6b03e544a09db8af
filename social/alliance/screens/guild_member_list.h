// The members of an alliance, by their trophies in this season. A tap on one shows what can be done about him. In the
// player's own, those who want to come in stand above them, if he may answer them.
#pragma once
#include "engine/scene/routine.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance/screens/guild_rows.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

class GuildMemberList : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(GuildProfile guild);
  // As soon as it is there: he has just come in.
  void LeadToOwnRow();

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  using Entry = GuildMemberRow::Entry;
  void OnEnabled() override;
  Engine::Routine Fill(GuildProfile guild);
  void ShowEntries();
  Engine::Routine GoToOwnRow();
  Engine::Routine Answer(int64_t account, bool isWelcome);

  Engine::Ref<RecyclingListNested> _list;
  std::vector<Entry> _shown;
  int64_t _guildId = 0;
  bool _isReady = false;
  bool _isNew = true;  // its rows turn in
  bool _leadsToOwnRow = false;
  Engine::RoutineHandle _filling;
};

}  // namespace Zal
