#include "engine/core/error.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace Engine {

MissingReference::MissingReference(const char* type)
    : Error("A reference to " + ReadableTypeName(type) + " was followed while it referred to nothing.") {}

std::string Describe(std::exception_ptr failure) {
  if (!failure) return "no failure";
  try {
    std::rethrow_exception(failure);
  } catch (const Error& error) {
    std::string text = error.what();
    if (error.Cause()) text += " <- " + Describe(error.Cause());
    return text;
  } catch (const std::exception& error) {
    return error.what();
  } catch (...) {
    return "a failure of an unknown kind";
  }
}

namespace {

constexpr std::pair<std::string_view, std::string_view> SPELLINGS[] = {
    {"std::__cxx11::basic_string<char, std::char_traits<char>, std::allocator<char> >", "string"},
    {", std::allocator<string >", ""},
    {", std::allocator<string>", ""},
    {"string >", "string>"}};

}  // namespace

std::string ReadableTypeName(const char* typeIdName) {
  int status = 0;
  std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(typeIdName, nullptr, nullptr, &status), &std::free);
  std::string name = status == 0 ? readable.get() : typeIdName;
  // As in the source: a list of texts is a vector<string>.
  for (const auto& [spelled, written] : SPELLINGS) {
    for (size_t place = name.find(spelled); place != name.npos; place = name.find(spelled, place))
      name.replace(place, spelled.size(), written);
  }
  const size_t arguments = name.find('<');
  const size_t scope = name.rfind("::", arguments);
  return scope == std::string::npos ? name : name.substr(scope + 2);
}

}  // namespace Engine
