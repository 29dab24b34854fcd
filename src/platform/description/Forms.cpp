/*
 * Turns described values into JSON and back. ReadValue and WriteValue are the way in for a value:
 * a converter from the rules goes first, otherwise the form of the type does the work. Records go
 * member by member through ReadRecord and WriteMembers, which call back into those two for nested
 * values. Further down lie the forms with several spellings, the keys of maps, records that name
 * their type, and references to living objects. Reader::Fail does not return, and much of the code
 * here counts on that.
 */
#include "platform/description/Forms.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/description/Converter.h"
#include "platform/description/Json.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::Vector2)
PLATFORM_REGISTER(platform::Vector3)
PLATFORM_REGISTER(platform::Colour)

namespace platform {

// Explicit instantiations: the code of these forms is generated here, whether or not this source
// uses them.
template const ValueForm& FormOf<bool>();
template const ValueForm& FormOf<int>();
template const ValueForm& FormOf<float>();
template const ValueForm& FormOf<std::string>();
template const ValueForm& FormOf<std::optional<std::string>>();
template const ValueForm& FormOf<std::vector<std::string>>();
template const ValueForm& FormOf<Vector2>();
template const ValueForm& FormOf<Vector3>();
template const ValueForm& FormOf<Colour>();
template const Type& TypeOf<Vector2>();
template const Type& TypeOf<Vector3>();
template const Type& TypeOf<Colour>();

// Hands the value over to a shared pointer, which calls `end` once its last holder lets go. As the
// deleter is our own, it is called for a null value too.
std::shared_ptr<void> Hold(void* value, void (*end)(void* value)) { return {value, end}; }

static const Converter* FindConverter(const std::vector<std::shared_ptr<const Converter>>& converters,
                                      const std::type_info& type) {
    // The first converter that takes the type wins, so their order in the rules matters. The
    // pointer returned still belongs to the rules.
    const auto found =
        std::ranges::find_if(converters, [&](const auto& converter) { return converter->Converts(type); });
    return found == converters.end() ? nullptr : found->get();
}

// A converter that calls this again for the same value and the same rules would end up in itself.
void ReadValue(void* value, const ValueForm& form, Reader& reader) {
    const Converter* const converter = FindConverter(reader.Rules().converters, *form.type);
    converter ? converter->Read(value, reader) : form.read(value, reader);
}

void WriteValue(const void* value, const ValueForm& form, Writer& writer) {
    const Converter* const converter = FindConverter(writer.Rules().converters, *form.type);
    converter ? converter->Write(value, writer) : form.write(value, writer);
}

static std::vector<const Member*> MembersInJson(
    const Type& type, const std::function<std::vector<const Member*>(const Type&)>& choose) {
    // A choice made by the rules replaces the filter below altogether, so it has to leave out
    // injected members by itself.
    if (choose) return choose(type);
    std::vector<const Member*> members;
    // The pointers lead into the type's own list, which must outlive them.
    for (const Member& member : type.members)
        if (member.isInJson && member.injection == Injection::None) members.push_back(&member);
    return members;
}

static const Member* FindMember(const std::vector<const Member*>& members, std::string_view name,
                                bool ignoreCase) {
    // An exact match with any member comes before a loose one, so of "speed" and "Speed" each
    // finds its own even when case is ignored. Older names count only when written exactly.
    for (const Member* member : members)
        if (member->jsonName == name ||
            std::ranges::find(member->olderNames, name) != member->olderNames.end())
            return member;
    if (!ignoreCase) return nullptr;
    for (const Member* member : members)
        if (EqualIgnoringCase(member->jsonName, name)) return member;
    return nullptr;
}

static void ReportUnknown(const std::string& name, const std::vector<const Member*>& members,
                          const Type& type, const Reader& reader) {
    std::vector<std::string> names;
    for (const Member* member : members) names.push_back(member->jsonName);
    // Reports and goes on, so an unknown member does not stop the reading of the others.
    reader.Report(fmt::format("{} has no '{}'{}", type.name, name, DidYouMean(name, names)));
}

// Fills an existing record: members that the JSON does not mention are not touched and keep their
// values. A "$type" may be absent, but one that is given must name this type.
void ReadRecord(void* record, const Type& type, Reader& reader) {
    if (reader.GetKind() != Reader::Kind::Record) reader.Fail("a record is expected");
    if (const std::string named = reader.TypeName(); !named.empty() && !type.IsCalled(named))
        reader.Fail(reader.Cited(named) + " does not fit here");
    const std::vector<const Member*> members = MembersInJson(type, reader.Rules().members);
    reader.ForEachMember([&](const std::string& name, Reader& value) {
        // These describe the record and are no members; without this line they could be reported
        // as unknown.
        if (name == "$type" || name == "$name") return;
        const Member* const member = FindMember(members, name, reader.Rules().ignoreCase);
        if (!member) {
            if (reader.Rules().unknownMembers == ReadingRules::Unknown::Reported)
                ReportUnknown(name, members, type, reader);
            return;
        }
        // A converter marked on the member itself goes before those in the rules, because
        // ReadValue is passed by.
        const auto* const own = member->Find<std::shared_ptr<const Converter>>();
        value.Guard([&] {
            member->Change(record, [&](void* target) {
                own ? (*own)->Read(target, value) : ReadValue(target, *member->form, value);
            });
        });
    });
}

// Expects the record to be begun already, which lets WriteTyped put "$type" ahead of the members.
static void WriteMembers(const void* record, const Type& type, Writer& writer) {
    for (const Member* member : MembersInJson(type, writer.Rules().members)) {
        // Callbacks are not written, and a property without a getter has nothing to read from.
        if (member->form->kind == ValueForm::Kind::Callback || (member->IsProperty() && !member->get))
            continue;
        const auto* const own = member->Find<std::shared_ptr<const Converter>>();
        member->Look(record, [&](const void* value) {
            writer.MemberNamed(member->jsonName, [&](Writer& target) {
                own ? (*own)->Write(value, target) : WriteValue(value, *member->form, target);
            });
        });
    }
}

void WriteRecord(const void* record, const Type& type, Writer& writer) {
    writer.BeginRecord();
    WriteMembers(record, type, writer);
}

void CopyRecord(void* to, const void* from, const Type& type, const Copier& copier) {
    // Goes over all members, including those that JSON leaves out.
    for (const Member& member : type.members) member.Copy(to, from, copier);
}

void ReadJsonInto(void* value, const ValueForm& form, std::string_view text, const ReadingRules& rules) {
    // Parsed before the value is touched, so malformed text leaves it as it was. An error later on
    // can leave it partly filled.
    const Json json = ParseJson(text);
    Reader reader(json, rules);
    ReadValue(value, form, reader);
}

std::string WriteJsonOf(const void* value, const ValueForm& form, const WritingRules& rules) {
    Json json;
    Writer writer(json, rules);
    WriteValue(value, form, writer);
    return WriteJson(json);
}

int64_t ReadEnumeration(Reader& reader, std::span<const NamedNumber> names) {
    // A number is taken as it is, even when no name belongs to it.
    if (reader.GetKind() == Reader::Kind::Whole) return reader.Whole(INT64_MIN, INT64_MAX);
    const std::string text = reader.Text();
    // Names go first and ignore case. Text made of digits and minus signs is then tried as a
    // number, so "3" is read like 3, and anything else fails with the list of known names.
    for (const NamedNumber& entry : names)
        if (EqualIgnoringCase(text, entry.name)) return entry.number;
    if (!text.empty() && std::ranges::all_of(text, [](char c) { return (c >= '0' && c <= '9') || c == '-'; }))
        return reader.Whole(INT64_MIN, INT64_MAX);
    std::vector<std::string> known;
    for (const NamedNumber& entry : names) known.emplace_back(entry.name);
    reader.Fail(fmt::format("{} is none of {}{}", reader.Cited(text), fmt::join(known, ", "),
                            DidYouMean(text, known)));
}

void WriteEnumeration(int64_t value, std::span<const NamedNumber> names, Writer& writer) {
    // Where two names share a number, the first is written. A number without a name is written as
    // a number, which ReadEnumeration accepts.
    if (writer.Rules().enumerationNames)
        for (const NamedNumber& entry : names)
            if (entry.number == value) return writer.Text(entry.name);
    writer.Whole(value);
}

void ReadNumbers(std::span<float> numbers, size_t atLeast, Reader& reader) {
    // The upper limit also protects the loop below, which writes without looking at the end of the
    // span. With fewer numbers than the span holds, the rest keep what the caller put there.
    if (reader.Size() < atLeast || reader.Size() > numbers.size())
        reader.Fail(fmt::format("{} numbers are expected", numbers.size()));
    size_t i = 0;
    reader.ForEach([&](Reader& item) { numbers[i++] = float(item.Decimal()); });
}

// Three spellings: a record with x, y, z and w, a list of three Euler angles, or a single angle
// about z. So 90 and [0, 0, 90] mean the same quarter turn. The components of a record are taken
// as they stand, without normalising.
void Form<Quaternion>::Read(Quaternion& value, Reader& reader) {
    if (reader.GetKind() == Reader::Kind::Record) return ReadRecord(&value, TypeOf<Quaternion>(), reader);
    if (reader.GetKind() != Reader::Kind::List) {
        value = Quaternion::Flat(float(reader.Decimal()));
        return;
    }
    float angles[3] = {};
    ReadNumbers(angles, 3, reader);
    value = Quaternion::FromEuler({angles[0], angles[1], angles[2]});
}

void Form<Quaternion>::Write(const Quaternion& value, Writer& writer) {
    // Writes the four components and not angles, so nothing is lost by converting to degrees and
    // back.
    WriteRecord(&value, TypeOf<Quaternion>(), writer);
}

void Form<Colour>::Read(Colour& value, Reader& reader) {
    // What is no text is left to the vector form, which reads the colour by its components.
    if (reader.GetKind() != Reader::Kind::Text) return VectorForm<Colour, 3>::Read(value, reader);
    const std::optional<Colour> colour = Colour::Parse(reader.Text());
    if (!colour) reader.Fail("a colour such as \"#FFC94D\" is expected");
    value = *colour;
}

void Form<Colour>::Write(const Colour& value, Writer& writer) {
    WriteRecord(&value, TypeOf<Colour>(), writer);
}

void Form<Guid>::Read(Guid& value, Reader& reader) {
    // These kinds end in a FormatError thrown right here. The others are read as text, and text
    // that is no GUID fails through the reader.
    if (reader.GetKind() == Reader::Kind::Null || reader.GetKind() == Reader::Kind::List ||
        reader.GetKind() == Reader::Kind::Record)
        throw FormatError("Expected a non-null value for GUID.");
    const std::optional<Guid> guid = Guid::Parse(reader.Text());
    if (!guid) reader.Fail("a GUID is expected");
    value = *guid;
}

void Form<DateTime>::Read(DateTime& value, Reader& reader) {
    // Asks for the kind first, so that a number or a list gets the same message as an unreadable
    // date.
    const std::optional<DateTime> date =
        reader.GetKind() == Reader::Kind::Text ? DateTime::Parse(reader.Text()) : std::nullopt;
    if (!date) reader.Fail("a date is expected");
    value = *date;
}

void Form<Json>::Read(Json& value, Reader& reader) { value = reader.Value(); }

void ReadKey(void* key, const ValueForm& form, const std::string& text, const Reader& reader) {
    // Makes a JSON string of the key without parsing it, since names in a JSON object are text. A
    // number as key thus reaches its form as text, such as "12". The place is passed on for error
    // messages.
    const Json json = text;
    Reader keyReader(json, reader.Rules(), reader.Place());
    ReadValue(key, form, keyReader);
}

std::string WriteKey(const void* key, const ValueForm& form, const Writer& writer) {
    WritingRules rules = writer.Rules();
    // Changed in a copy: keys use the names of enumerations even where values are written as
    // numbers.
    rules.enumerationNames = true;
    Json json;
    Writer keyWriter(json, rules);
    WriteValue(key, form, keyWriter);
    // A string becomes the key without quotes; any other value gives its JSON text, so 12 becomes
    // "12".
    return json.is_string() ? json.get<std::string>() : WriteJson(json, JsonLayout::Indented);
}

const Type* FindType(const std::type_info& type) { return Registry::Find(type); }

// Picks the type to create: the one in "$type", or else the declared one if it is registered.
// Whether a named type fits the declared one is left to the caller.
const Type& TypeNamed(Reader& reader, const std::type_info& declared) {
    const std::string name = reader.TypeName();
    if (name.empty()) {
        const Type* const type = Registry::Find(declared);
        if (!type) reader.Fail("this needs a \"$type\"");
        return *type;
    }
    try {
        return Registry::Get(name);
    } catch (const ArgumentError& error) {
        // The registry's message can quote the input, so it is passed on only where the rules
        // allow citing.
        reader.Fail(reader.Rules().citesText ? error.what() : "there is no such type");
    }
}

void WriteTyped(const void* record, const std::type_info& actual, const std::type_info& declared,
                Writer& writer) {
    const Type* const type = Registry::Find(actual);
    // Thrown before the record is begun, so nothing of it has been written.
    if (!type) throw StateError(TypeName(actual) + " is not registered and cannot be written");
    writer.BeginRecord();
    // The type is named only where a reader could not tell it from the declaration, and not at the
    // root.
    if (actual != declared && !writer.IsRoot())
        writer.MemberNamed("$type", [&](Writer& w) { w.Text(type->name + ", Tindle"); });
    WriteMembers(record, *type, writer);
}

Ref<Living> ReadLiving(Reader& reader, bool (*fits)(Living&), const std::type_info& wanted) {
    // Without a resolver in the rules there is nobody to look objects up.
    if (!reader.Rules().references) reader.Fail("an object cannot be named here");
    // A record describes the object in place; anything else is read as the text by which an
    // existing one is found. Both get `fits` to test the candidate.
    if (reader.GetKind() == Reader::Kind::Record)
        return reader.Rules().references->ReadPart(reader, fits, TypeName(wanted));
    return reader.Rules().references->FindLiving(reader.Text(), fits, TypeName(wanted));
}

}  // namespace platform
