// The player says what is wrong with somebody's name.
#pragma once
#include "engine/interface/dropdown.h"
#include "engine/interface/input_field.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupReportPlayer : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupReportingGamerIdForm";
  static void Open(int64_t account, const std::string& gamerId);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowWhetherComplete();
  Engine::Routine Send();

  int64_t _account = 0;
  std::string _gamerId;
  Ref<Text> _title, _offender;
  Ref<Engine::Dropdown> _reasonList;
  Ref<Engine::InputField> _additionalInfo;
  Ref<Button> _submitButton, _closeButton;
};

}  // namespace Zal
