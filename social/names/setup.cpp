#include "core/setup/setup.h"

#include "commands/account/account_commands.h"
#include "commands/framework/define_command.h"
#include "commands/social/social_resource_messages.h"
#include "events/name_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "social/names/player_name_state.h"
#include "social/names/popup_choose_picture.h"
#include "social/names/popup_choose_title.h"
#include "social/names/popup_rename.h"
#include "social/names/popup_rename_confirmation.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const AcquireSocialResource_Response& answer) {
  ResourceManager::Instance().SetCurrencies(answer.Modified_Resources);
}

void TakeOver(const SetPlayerTitle_Response& answer) {
  if (!answer.PlayerStatus) return;
  PlayerSave::Instance().PlayerStatus = answer.PlayerStatus;
  EventDelegate::FirePlayerTitleChangedEvent();
  EventDelegate::OnSetPlayerTitle(New<SetPlayerTitle_Response>(answer));
}

}  // namespace

const Setup NAMES([](Engine::World& world) {
  DefineCommand<GetPlayerTitle_Request>(world);
  RaiseWithAnswers<GetPlayerTitle_Request>(world, &EventDelegate::OnPlayerTitleInfoRetrieved);
  DefineCommand<SetPlayerTitle_Request>(world, &TakeOver, {.Refused = Refusal::Shown});
  DefineCommand<GetSocialResources_Request>(world);
  RaiseWithAnswers<GetSocialResources_Request>(world, &EventDelegate::OnSocialResourcesRetrieved);
  DefineCommand<AcquireSocialResource_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  RaiseWithAnswers<AcquireSocialResource_Request>(world, &EventDelegate::OnAcquireSocialResource);
  DefineCommand<ConsumeSocialResource_Request>(world, {.Refused = Refusal::Unasked});
  RaiseWithAnswers<ConsumeSocialResource_Request>(world, &EventDelegate::OnConsumeSocialResource);
  DefinePopup<PopupRename>(world);
  DefinePopup<PopupChoosePicture>(world);
  DefinePopup<PopupChooseTitle>(world);
  DefinePopup<PopupRenameConfirmation>(world);
  DefineMainMenuStep<PlayerNameState>(world);
});

}  // namespace Zal
