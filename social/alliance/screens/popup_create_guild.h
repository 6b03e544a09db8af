// Founds an alliance, or changes the player's own: its name, what it says of itself, its emblem, its country, and whether
// everybody may come in.
#pragma once
#include "engine/interface/dropdown.h"
#include "engine/interface/input_field.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/guild_icon.h"
#include "social/alliance/screens/guild_form.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupCreateGuild : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreateGuild";
  static void OpenToCreate();
  static void OpenToEdit();
  static void OpenToMendDescription();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnDisabled() override;

 private:
  void Fill();
  void ShowRefusedTexts();
  void OnAliasTyped();
  void OnDescriptionTyped(const std::string& text);
  void ShowType();
  void ShowWaiting();
  void ShowSubmit();
  bool HasChanges() const;
  GuildActions::Settings Settings() const;
  void ChooseIcon();
  void SetIcon(int64_t iconId);

  void Submit();
  Engine::Routine AskForPrice();
  Engine::Routine Create();
  Engine::Task<bool> Pay() const;
  Engine::Routine Save();
  void AskWhetherToDisband(bool isSecondTime);
  Engine::Routine Disband();
  static void Refuse(Text& message, const char* why);
  // Answers whether both are accepted, or nobody has said anything yet.
  bool ShowDecision(const GuildActions::Changes& changes);

  bool _isEdit = false;
  bool _ownsRight = false;  // to found one, bought earlier
  int64_t _iconId = 0;
  Ref<Text> _title;
  Ref<GuildIcon> _icon;
  Ref<Button> _iconButton;
  Ref<Engine::InputField> _aliasInput;
  Ref<Text> _aliasMessage;
  Ref<Engine::InputField> _descriptionInput;
  Ref<Text> _descriptionMessage;
  Ref<Engine::Dropdown> _countryMenu, _typeMenu;
  Ref<Text> _typeMessage;
  Ref<Button> _createButton, _disbandButton, _closeButton;
};

}  // namespace Zal
