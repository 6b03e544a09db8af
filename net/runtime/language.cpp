#include "net/runtime/language.h"

#include <algorithm>
#include <array>

#include "base/values/text.h"
#include "engine/core/error.h"

namespace OrvexNet {

namespace {

struct LanguageName {
  std::string_view Name, Code;
};
// In the order of the enumeration.
constexpr LanguageName NAMES[] = {{"Abkhazian", "ab"},
                                  {"Afar", "aa"},
                                  {"Afrikaans", "af"},
                                  {"Akan", "ak"},
                                  {"Albanian", "sq"},
                                  {"Amharic", "am"},
                                  {"Arabic", "ar"},
                                  {"Aragonese", "an"},
                                  {"Armenian", "hy"},
                                  {"Assamese", "as"},
                                  {"Avaric", "av"},
                                  {"Avestan", "ae"},
                                  {"Aymara", "ay"},
                                  {"Azerbaijani", "az"},
                                  {"Bambara", "bm"},
                                  {"Bashkir", "ba"},
                                  {"Basque", "eu"},
                                  {"Belarusian", "be"},
                                  {"Bengali", "bn"},
                                  {"Bihari", "bh"},
                                  {"Bislama", "bi"},
                                  {"Bosnian", "bs"},
                                  {"Breton", "br"},
                                  {"Bulgarian", "bg"},
                                  {"Burmese", "my"},
                                  {"Catalan", "ca"},
                                  {"Chamorro", "ch"},
                                  {"Chechen", "ce"},
                                  {"Chichewa", "ny"},
                                  {"Chinese", "zh"},
                                  {"ChineseSimplified", "zh"},
                                  {"ChineseTraditional", "zh"},
                                  {"Chuvash", "cv"},
                                  {"Cornish", "kw"},
                                  {"Corsican", "co"},
                                  {"Cree", "cr"},
                                  {"Croatian", "hr"},
                                  {"Czech", "cs"},
                                  {"Danish", "da"},
                                  {"Divehi", "dv"},
                                  {"Dutch", "nl"},
                                  {"Dzongkha", "dz"},
                                  {"English", "en"},
                                  {"Esperanto", "eo"},
                                  {"Estonian", "et"},
                                  {"Ewe", "ee"},
                                  {"Faroese", "fo"},
                                  {"Fijian", "fj"},
                                  {"Finnish", "fi"},
                                  {"French", "fr"},
                                  {"Fulah", "ff"},
                                  {"Galician", "gl"},
                                  {"Georgian", "ka"},
                                  {"German", "de"},
                                  {"Greek", "el"},
                                  {"Guarani", "gn"},
                                  {"Gujarati", "gu"},
                                  {"Haitian", "ht"},
                                  {"Hausa", "ha"},
                                  {"Hebrew", "he"},
                                  {"Herero", "hz"},
                                  {"Hindi", "hi"},
                                  {"HiriMotu", "ho"},
                                  {"Hungarian", "hu"},
                                  {"Interlingua", "ia"},
                                  {"Indonesian", "id"},
                                  {"Interlingue", "ie"},
                                  {"Irish", "ga"},
                                  {"Igbo", "ig"},
                                  {"Inupiaq", "ik"},
                                  {"Ido", "io"},
                                  {"Icelandic", "is"},
                                  {"Italian", "it"},
                                  {"Inuktitut", "iu"},
                                  {"Japanese", "ja"},
                                  {"Javanese", "jv"},
                                  {"Kalaallisut", "kl"},
                                  {"Kannada", "kn"},
                                  {"Kanuri", "kr"},
                                  {"Kashmiri", "ks"},
                                  {"Kazakh", "kk"},
                                  {"CentralKhmer", "km"},
                                  {"Kikuyu", "ki"},
                                  {"Kinyarwanda", "rw"},
                                  {"Kirghiz", "ky"},
                                  {"Komi", "kv"},
                                  {"Kongo", "kg"},
                                  {"Korean", "ko"},
                                  {"Kurdish", "ku"},
                                  {"Kuanyama", "kj"},
                                  {"Latin", "la"},
                                  {"Luxembourgish", "lb"},
                                  {"Ganda", "lg"},
                                  {"Limburgan", "li"},
                                  {"Lingala", "ln"},
                                  {"Lao", "lo"},
                                  {"Lithuanian", "lt"},
                                  {"LubaKatanga", "lu"},
                                  {"Latvian", "lv"},
                                  {"Manx", "gv"},
                                  {"Macedonian", "mk"},
                                  {"Malagasy", "mg"},
                                  {"Malay", "ms"},
                                  {"Malayalam", "ml"},
                                  {"Maltese", "mt"},
                                  {"Maori", "mi"},
                                  {"Marathi", "mr"},
                                  {"Marshallese", "mh"},
                                  {"Mongolian", "mn"},
                                  {"Nauru", "na"},
                                  {"Navajo", "nv"},
                                  {"NorthNdebele", "nd"},
                                  {"Nepali", "ne"},
                                  {"Ndonga", "ng"},
                                  {"NorwegianBokmal", "nb"},
                                  {"NorwegianNynorsk", "nn"},
                                  {"Norwegian", "no"},
                                  {"SichuanYi", "ii"},
                                  {"SouthNdebele", "nr"},
                                  {"Occitan", "oc"},
                                  {"Ojibwa", "oj"},
                                  {"ChurchSlavic", "cu"},
                                  {"Oromo", "om"},
                                  {"Oriya", "or"},
                                  {"Ossetian", "os"},
                                  {"Punjabi", "pa"},
                                  {"Pali", "pi"},
                                  {"Persian", "fa"},
                                  {"Polish", "pl"},
                                  {"Pashto", "ps"},
                                  {"Portuguese", "pt"},
                                  {"Quechua", "qu"},
                                  {"Romansh", "rm"},
                                  {"Rundi", "rn"},
                                  {"Romanian", "ro"},
                                  {"Russian", "ru"},
                                  {"Sanskrit", "sa"},
                                  {"Sardinian", "sc"},
                                  {"Sindhi", "sd"},
                                  {"NorthernSami", "se"},
                                  {"Samoan", "sm"},
                                  {"Sango", "sg"},
                                  {"Serbian", "sr"},
                                  {"Gaelic", "gd"},
                                  {"Shona", "sn"},
                                  {"Sinhala", "si"},
                                  {"Slovak", "sk"},
                                  {"Slovenian", "sl"},
                                  {"Somali", "so"},
                                  {"SouthernSotho", "st"},
                                  {"Spanish", "es"},
                                  {"Sundanese", "su"},
                                  {"Swahili", "sw"},
                                  {"Swati", "ss"},
                                  {"Swedish", "sv"},
                                  {"Tamil", "ta"},
                                  {"Telugu", "te"},
                                  {"Tajik", "tg"},
                                  {"Thai", "th"},
                                  {"Tigrinya", "ti"},
                                  {"Tibetan", "bo"},
                                  {"Turkmen", "tk"},
                                  {"Tagalog", "tl"},
                                  {"Tswana", "tn"},
                                  {"Tonga", "to"},
                                  {"Turkish", "tr"},
                                  {"Tsonga", "ts"},
                                  {"Tatar", "tt"},
                                  {"Twi", "tw"},
                                  {"Tahitian", "ty"},
                                  {"Uighur", "ug"},
                                  {"Ukrainian", "uk"},
                                  {"Urdu", "ur"},
                                  {"Uzbek", "uz"},
                                  {"Venda", "ve"},
                                  {"Vietnamese", "vi"},
                                  {"Volapuek", "vo"},
                                  {"Walloon", "wa"},
                                  {"Welsh", "cy"},
                                  {"Wolof", "wo"},
                                  {"WesternFrisian", "fy"},
                                  {"Xhosa", "xh"},
                                  {"Yiddish", "yi"},
                                  {"Yoruba", "yo"},
                                  {"Zhuang", "za"},
                                  {"Zulu", "zu"}};

struct SupportedLanguage {
  Language Value;
  std::string_view Tag, CountryCode;
};
// What the servers expect, which isn't always what others use.
constexpr SupportedLanguage SUPPORTED[] = {
    {Language::ChineseSimplified, "zh-HANS", "zh-Hans"},
    {Language::ChineseTraditional, "zh-HANT", "zh-Hant"},
    {Language::Dutch, "nl-NL", "nl"},
    {Language::English, "en-US", "en"},
    {Language::French, "fr-FR", "fr"},
    {Language::German, "de-DE", "de"},
    {Language::Italian, "it-IT", "it"},
    {Language::Japanese, "jp-JP", "jp"},
    {Language::Korean, "ko-KO", "ko"},
    {Language::Polish, "pl-PL", "pl"},
    {Language::Portuguese, "pt-BR", "pt-br"},
    {Language::Russian, "ru-RU", "ru"},
    {Language::Spanish, "es-ES", "es"},
};
constexpr SupportedLanguage BRITISH_ENGLISH{Language::English, "en-UK", "en-GB"};

const LanguageName& NamesOf(Language language) {
  const auto place = static_cast<size_t>(language);
  if (place >= std::size(NAMES)) {
    throw Engine::RangeError(
        Orvex::Format("{0} is no language. (Parameter 'language')", static_cast<int32_t>(language)));
  }
  return NAMES[place];
}

const SupportedLanguage* Find(Language language) {
  const auto* found = std::ranges::find(SUPPORTED, language, &SupportedLanguage::Value);
  return found == std::end(SUPPORTED) ? nullptr : found;
}

const SupportedLanguage& Get(Language language, std::optional<CountryLanguageVariation> variation) {
  if (language == Language::English && variation == CountryLanguageVariation::GB) return BRITISH_ENGLISH;
  if (const SupportedLanguage* supported = Find(language)) return *supported;
  throw Engine::NotSupported(Orvex::Format("The language {0} is not supported", NamesOf(language).Name));
}

}  // namespace

bool LanguageHelper::IsSupported(Language language) { return Find(language) != nullptr; }

std::string_view LanguageHelper::GetISO639_1(Language language) { return NamesOf(language).Code; }

std::string_view LanguageHelper::GetLanguageTag(Language language,
                                                std::optional<CountryLanguageVariation> variation) {
  return Get(language, variation).Tag;
}

std::string_view LanguageHelper::GetLoginCountryCode(Language language,
                                                     std::optional<CountryLanguageVariation> variation) {
  return Get(language, variation).CountryCode;
}

Language ToLanguage(Engine::SystemLanguage language) {
  using enum Language;
  static constexpr Language LANGUAGES[] = {
      Afrikaans,  Arabic,   Basque,  Belarusian, Bulgarian,  Catalan,           Chinese,
      Czech,      Danish,   Dutch,   English,    Estonian,   Faroese,           Finnish,
      French,     German,   Greek,   Hebrew,     Hungarian,  Icelandic,         Indonesian,
      Italian,    Japanese, Korean,  Latvian,    Lithuanian, Norwegian,         Polish,
      Portuguese, Romanian, Russian, Croatian,   Slovak,     Slovenian,         Spanish,
      Swedish,    Thai,     Turkish, Ukrainian,  Vietnamese, ChineseSimplified, ChineseTraditional};
  const auto place = static_cast<size_t>(language);
  return place < std::size(LANGUAGES) ? LANGUAGES[place] : English;
}

}  // namespace OrvexNet
