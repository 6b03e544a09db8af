// For players without an alliance: who has invited them, which they may like, and how they find or found one.
#pragma once
#include "creatures/figure/nothing_here.h"
#include "engine/interface/input_field.h"
#include "engine/scene/routine.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/screens/guild_rows.h"
#include "ui/widgets/button_simple_states.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

class GuildFinder : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  void OnEnabled() override;
  void Refresh();
  Engine::Routine ShowGuilds();
  GuildRow::Entry MakeEntry(const OrvexNet::GuildInvitation& invitation, const std::string& sender);
  GuildRow::Entry MakeEntry(const OrvexNet::RequestSent& asked);
  GuildRow::Entry MakeEntry(const OrvexNet::ActiveGuild& guild);
  void OnNameTyped();
  Engine::Routine Search();
  void Refuse(const char* why) const;
  void AskToJoinAny();
  Engine::Routine Join(int64_t guildId);
  Engine::Routine AskToJoin(int64_t guildId);
  Engine::Routine Answer(OrvexNet::GuildInvitation invitation, bool isAccepted);

  Engine::Ref<Engine::Text> _message;
  Engine::Ref<Engine::InputField> _nameInput;
  Engine::Ref<Engine::Button> _searchButton, _createButton;
  Engine::Ref<ButtonSimpleStates> _joinAnyButton;
  Engine::Ref<RecyclingListNested> _list;
  Engine::Ref<NothingHere> _nothingHere;
  std::vector<GuildRow::Entry> _shown;
  int64_t _bestOpenGuild = 0;
  bool _isNew = true;  // its rows turn in
  Engine::RoutineHandle _showing;
};

}  // namespace Zal
