#include "net/runtime/error.h"

#include "base/values/text.h"

namespace OrvexNet {

using Orvex::Format;
using Orvex::LogLevel;

std::string IError::ClassName() const { return Engine::ReadableTypeName(typeid(*this).name()); }

std::string IError::GetErrorCode() const {
  return Format("{0}{1}-{2}", std::string(1, Prefix().Letter), ModuleErrorCode(), PlainReason().Number);
}

std::string IError::GetIdentifier() const {
  return Format("{0}_{1}_{2}", Prefix().Name, ClassName(), PlainReason().Name);
}

std::string IError::GetHierarchicalErrorCode() const {
  std::string code = GetErrorCode();
  for (Engine::Ptr<IError> inner = InnerError(); inner; inner = inner->InnerError())
    code += Format("-{0}", inner->PlainReason().Number);
  return code;
}

std::string IError::GetHierarchicalIdentifier() const {
  std::string identifier = GetIdentifier();
  for (Engine::Ptr<IError> inner = InnerError(); inner; inner = inner->InnerError())
    identifier += "_" + inner->PlainReason().Name;
  return identifier;
}

std::string IError::ToText(LogLevel verbosity) const {
  const std::string line = std::string(53, '-') + "\n";
  std::string text = line;
  Write(text, verbosity);
  if (verbosity <= LogLevel::Info) return text + line;
  for (Engine::Ptr<IError> inner = InnerError(); inner; inner = inner->InnerError()) {
    text += "Nested error:\n";
    inner->Write(text, verbosity);
  }
  return text + line;
}

void ErrorBase::Write(std::string& text, LogLevel verbosity) const {
  text += Format("Error {0}: {1}\n", GetHierarchicalErrorCode(), GetHierarchicalIdentifier());
  if (verbosity >= LogLevel::Debug) text += Format("Message: {0}\n", _message);
  if (verbosity > LogLevel::Debug) text += Format("StackTrace:\n{0}\n", StackTrace);
}

ErrorReason ErrorBase::ReasonOf(const Engine::EnumerationType& type, uint16_t number) {
  for (const Engine::EnumerationName& member : type.Names()) {
    if (member.Number == number) return {number, std::string(member.Name)};
  }
  return {number, std::to_string(number)};
}

}  // namespace OrvexNet
