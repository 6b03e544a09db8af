#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "session/start_up/bootstrap_modules.h"
#include "session/start_up/player_modules.h"
#include "social/alliance/guild_modules.h"
#include "social/chat/chat_controller.h"
#include "social/chat/guild_chat_widget.h"
#include "social/chat/popup_chat_member.h"
#include "social/chat/popup_guild_chat.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

class ChatBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit ChatBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Chat") {}
  Modules GetDependencies() const override { return {typeid(SavesBootstrapModule)}; }

 private:
  void OnEnter() override {
    ChatController::Instance().Begin();
    Done();
  }
};

}  // namespace

const Setup CHAT([](Engine::World& world) {
  DefineManager<ChatController>(world);
  DefineStartUpModule<ChatBootstrapModule>(world);
  DefineScreenPopup<PopupGuildChat>(world);
  DefinePopup<PopupChatMember>(world);
  DefineMapButton(world, MapButtonPlace::Chat,
                  {.TextKey = "IDS_CHAT",
                   .Badges = {CallToActionId::Chat},
                   .Open = &PopupGuildChat::Open,
                   .IsThere = &PopupGuildChat::IsThere});
  DefineGuildModule(world, GuildModulePlace::Chat,
                    {.TextKey = "IDS_CHAT",
                     .Badges = {CallToActionId::Chat},
                     .Open = &PopupGuildChat::Open,
                     .IsThere = &PopupGuildChat::IsThere});
  DefineGuildWidget<GuildChatWidget>(world, GuildChatWidget::SIZE, &PopupGuildChat::IsThere);
});

}  // namespace Zal
