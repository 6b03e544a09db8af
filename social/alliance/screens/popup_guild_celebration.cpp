#include "social/alliance/screens/popup_guild_celebration.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/country/country_code_manager.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_provider.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupGuildCelebration::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupGuildCelebration::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_message", _message);
  fields("_continueButton", _continueButton);
  fields("_confetti", _confetti);
}

void PopupGuildCelebration::ArrangeTemplate() {
  _icon->Owner().Add<Engine::LayoutElement>().Prefer({360, 360});
  _confetti->Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectOf(*_confetti).Stretch();
}

void PopupGuildCelebration::OnEnabled() {
  Popup::OnEnabled();
  const GuildProvider& guild = GuildProvider::Instance();
  _title->SetText(GuildName(guild.Alias()));
  _icon->Show(guild.IconId());
  const std::string code = guild.Profile() ? guild.Profile()->LocationCode : "";
  _message->SetText(Localize("IDS_ALLIANCE_CELEBRATION", {CountryCodeManager::GetCountryNameWithCode(code)}));
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_continueButton);
  _confetti->Throw();
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Alliance_Reward"));
}

}  // namespace Zal
