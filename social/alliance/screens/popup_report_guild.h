// The player says what somebody else's alliance shouldn't be called, or say of itself.
#pragma once
#include "engine/interface/input_field.h"
#include "social/alliance/guild_actions.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupReportGuild : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupReportingGuildForm";
  static void Open(const OrvexNet::GuildProfileResponse& guild);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Engine::Routine Report(std::string category);

  int64_t _id = 0;
  std::string _alias, _description;
  Ref<Text> _title, _message;
  Ref<Engine::InputField> _ownWords;
  std::vector<Ref<Button>> _reasonButtons;
  Ref<Button> _closeButton;
};

}  // namespace Zal
