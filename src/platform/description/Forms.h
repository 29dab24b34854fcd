#pragma once

#include <array>
#include <chrono>
#include <concepts>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include <boost/describe/enumerators.hpp>
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>

#include "platform/base/Colour.h"
#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/base/Dictionary.h"
#include "platform/base/Guid.h"
#include "platform/base/Service.h"
#include "platform/base/Vectors.h"
#include "platform/description/Reader.h"
#include "platform/description/Services.h"
#include "platform/description/Type.h"
#include "platform/description/Writer.h"

// How values of each C++ type are read, written, copied and injected. A type of your own gets a
// specialisation of `Form`; described records and enumerations need none.

namespace platform {

class Asset;
class DataAsset;

void ReadValue(void* value, const ValueForm& form, Reader& reader);
void WriteValue(const void* value, const ValueForm& form, Writer& writer);
void ReadRecord(void* record, const Type& type, Reader& reader);
void WriteRecord(const void* record, const Type& type, Writer& writer);
void CopyRecord(void* to, const void* from, const Type& type, const Copier& copier);
void ReadJsonInto(void* value, const ValueForm& form, std::string_view text, const ReadingRules& rules);
std::string WriteJsonOf(const void* value, const ValueForm& form, const WritingRules& rules);

template <class T>
void Read(T& value, Reader& reader) {
    ReadValue(&value, FormOf<T>(), reader);
}

template <class T>
void Write(const T& value, Writer& writer) {
    WriteValue(&value, FormOf<T>(), writer);
}

template <class T>
void Copy(T& to, const T& from, const Copier& copier) {
    if (FormOf<T>().copy) FormOf<T>().copy(&to, &from, copier);
}

template <class T>
concept DescribedRecord =
    std::is_class_v<T> && requires { boost_public_member_descriptor_fn(static_cast<T**>(nullptr)); };

// Types without a form of their own: described records by their members, all others as they are, out of
// data's reach.
template <class T>
struct Form {
    static constexpr auto kind = ValueForm::Kind::Plain;

    static void Read(T& value, Reader& reader) {
        if constexpr (DescribedRecord<T>)
            ReadRecord(&value, TypeOf<T>(), reader);
        else
            reader.Fail("this cannot be set from data");
    }
    static void Write(const T& value, Writer& writer) {
        if constexpr (DescribedRecord<T>)
            WriteRecord(&value, TypeOf<T>(), writer);
        else
            writer.Null();
    }
    static void Copy(T& to, const T& from, const Copier& copier) {
        if constexpr (DescribedRecord<T> && !std::is_copy_assignable_v<T>)
            CopyRecord(&to, &from, TypeOf<T>(), copier);
        else if constexpr (DescribedRecord<T>) {
            to = from;
            CopyRecord(&to, &from, TypeOf<T>(), copier);
        } else if constexpr (std::is_copy_assignable_v<T>)
            to = from;
    }
};

template <>
struct Form<bool> {
    static void Read(bool& value, Reader& reader) { value = reader.Bool(); }
    static void Write(bool value, Writer& writer) { writer.Bool(value); }
};

template <std::integral T>
struct Form<T> {
    static void Read(T& value, Reader& reader) {
        if constexpr (std::same_as<T, uint64_t>)
            value = reader.Unsigned();
        else
            value = T(reader.Whole(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    }
    static void Write(T value, Writer& writer) {
        std::is_signed_v<T> ? writer.Whole(int64_t(value)) : writer.Unsigned(uint64_t(value));
    }
};

template <std::floating_point T>
struct Form<T> {
    static void Read(T& value, Reader& reader) { value = T(reader.Decimal()); }
    static void Write(T value, Writer& writer) { writer.Decimal(value); }
};

template <>
struct Form<std::string> {
    static void Read(std::string& value, Reader& reader) {
        value = reader.IsNull() ? std::string() : reader.Text();
    }
    static void Write(const std::string& value, Writer& writer) { writer.Text(value); }
};

// An enumerator's name and number.
struct NamedNumber {
    const char* name;
    int64_t number;
};
int64_t ReadEnumeration(Reader& reader, std::span<const NamedNumber> names);
void WriteEnumeration(int64_t value, std::span<const NamedNumber> names, Writer& writer);

template <class T>
    requires std::is_enum_v<T>
struct Form<T> {
    static std::span<const NamedNumber> Names() {
        if constexpr (boost::describe::has_describe_enumerators<T>::value) {
            static const auto names = []<class... D>(boost::mp11::mp_list<D...>) {
                return std::array<NamedNumber, sizeof...(D)>{{{D::name, int64_t(D::value)}...}};
            }(boost::mp11::mp_rename<boost::describe::describe_enumerators<T>, boost::mp11::mp_list>());
            return names;
        }
        return {};
    }
    static void Read(T& value, Reader& reader) { value = T(ReadEnumeration(reader, Names())); }
    static void Write(T value, Writer& writer) { WriteEnumeration(int64_t(value), Names(), writer); }
};

// [1, 2.5] or {"x": 1, "y": 2.5}; the record's form goes out.
void ReadNumbers(std::span<float> numbers, size_t atLeast, Reader& reader);

template <class T, size_t atLeast>
struct VectorForm {
    static void Read(T& value, Reader& reader) {
        if (reader.GetKind() != Reader::Kind::List) return ReadRecord(&value, TypeOf<T>(), reader);
        float numbers[sizeof(T) / sizeof(float)] = {};
        ReadNumbers(numbers, atLeast, reader);
        boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public>>(
            [&, i = 0](auto member) mutable { value.*member.pointer = numbers[i++]; });
    }
    static void Write(const T& value, Writer& writer) { WriteRecord(&value, TypeOf<T>(), writer); }
};

template <>
struct Form<Vector2> : VectorForm<Vector2, 2> {};
template <>
struct Form<Vector3> : VectorForm<Vector3, 2> {};
template <>
struct Form<Vector4> : VectorForm<Vector4, 4> {};
template <>
struct Form<Rect> : VectorForm<Rect, 4> {};

// Degrees about z, Euler angles, or the four parts.
template <>
struct Form<Quaternion> {
    static void Read(Quaternion& value, Reader& reader);
    static void Write(const Quaternion& value, Writer& writer);
};

// "#BFE8F5", or its channels.
template <>
struct Form<Colour> {
    static void Read(Colour& value, Reader& reader);
    static void Write(const Colour& value, Writer& writer);
};

template <>
struct Form<Guid> {
    static void Read(Guid& value, Reader& reader);
    static void Write(const Guid& value, Writer& writer) { writer.Text(value.ToText()); }
};

template <>
struct Form<DateTime> {
    static void Read(DateTime& value, Reader& reader);
    static void Write(const DateTime& value, Writer& writer) { writer.Text(value.ToIsoText()); }
};

// A free value stays as it was parsed.
template <>
struct Form<Json> {
    static void Read(Json& value, Reader& reader);
    static void Write(const Json& value, Writer& writer) { writer.Value(value); }
};

template <class T>
struct Form<std::optional<T>> {
    static void Read(std::optional<T>& value, Reader& reader) {
        if (reader.IsNull() || (!std::same_as<T, std::string> && reader.GetKind() == Reader::Kind::Text &&
                                reader.Text().empty()))
            return value.reset();
        if (!value) value.emplace();
        platform::Read(*value, reader);
    }
    static void Write(const std::optional<T>& value, Writer& writer) {
        value ? platform::Write(*value, writer) : writer.Null();
    }
    static void Copy(std::optional<T>& to, const std::optional<T>& from, const Copier& copier) {
        if (!from) return to.reset();
        to.emplace();
        platform::Copy(*to, *from, copier);
    }
    static Content ContentOf(const std::optional<T>& value) {
        return value ? FormOf<T>().content(&*value) : Content{&typeid(T), nullptr};
    }
};

template <class T, class Items>
struct ListForm {
    static const ValueForm& Item() { return FormOf<T>(); }

    static void Read(Items& items, Reader& reader) {
        items.clear();
        if (reader.IsNull()) return;
        reader.ForEach([&](Reader& item) {
            T value{};
            reader.Guard([&] { platform::Read(value, item); });
            items.insert(items.end(), std::move(value));
        });
    }
    static void Write(const Items& items, Writer& writer) {
        writer.BeginList();
        for (const auto& item : items) writer.Item([&](Writer& w) { platform::Write<T>(item, w); });
    }
    static void Copy(Items& to, const Items& from, const Copier& copier) {
        to.clear();
        for (const T& item : from) {
            T value{};
            platform::Copy(value, item, copier);
            to.insert(to.end(), std::move(value));
        }
    }
};

template <class T>
struct Form<std::vector<T>> : ListForm<T, std::vector<T>> {};

// All services of one kind.
template <class T, class Item>
struct ServicesForm : ListForm<Item, std::vector<Item>> {
    static bool Inject(std::vector<Item>& value, Services& services) {
        value.clear();
        for (const auto& found : services.FindAll(ContractOf<T>()))
            value.push_back(Services::AsRef<T>(found));
        return true;
    }
};
template <class T>
struct Form<std::vector<Ref<T>>> : ServicesForm<T, Ref<T>> {};
template <class T>
struct Form<std::vector<Service<T>>> : ServicesForm<T, Service<T>> {
    static constexpr auto injection = Injection::Required;
};

template <class T>
struct Form<std::set<T>> : ListForm<T, std::set<T>> {};

template <class T, size_t size>
struct Form<std::array<T, size>> {
    static void Read(std::array<T, size>& items, Reader& reader) {
        if (reader.Size() > size) reader.Fail("the list is too long");
        size_t i = 0;
        reader.ForEach([&](Reader& item) { platform::Read(items[i++], item); });
    }
    static void Write(const std::array<T, size>& items, Writer& writer) {
        writer.BeginList();
        for (const T& item : items) writer.Item([&](Writer& w) { platform::Write(item, w); });
    }
    static void Copy(std::array<T, size>& to, const std::array<T, size>& from, const Copier& copier) {
        for (size_t i = 0; i < size; ++i) platform::Copy(to[i], from[i], copier);
    }
};

// Keys are member names: texts as they are, all others in the text that their value would have.
void ReadKey(void* key, const ValueForm& form, const std::string& text, const Reader& reader);
std::string WriteKey(const void* key, const ValueForm& form, const Writer& writer);

template <class Key, class Value, class Map>
struct MapForm {
    static constexpr bool hasComplexKey = !std::is_arithmetic_v<Key> && !std::same_as<Key, std::string>;

    static void Read(Map& map, Reader& reader) {
        map = Map();
        if (reader.IsNull()) return;
        if (hasComplexKey && reader.GetKind() == Reader::Kind::List) return ReadPairs(map, reader);
        reader.ForEachEntry([&](const std::string& name, Reader& entry) {
            Key key{};
            ReadKey(&key, FormOf<Key>(), name, entry);
            reader.Guard([&] { platform::Read(map[key], entry); });
        });
    }
    static void ReadPairs(Map& map, Reader& reader) {
        reader.ForEach([&](Reader& pair) {
            Key key{};
            if (std::optional<Reader> given = pair.Find("Key")) platform::Read(key, *given);
            Value& value = map[key];
            if (std::optional<Reader> given = pair.Find("Value")) platform::Read(value, *given);
        });
    }

    static void Write(const Map& map, Writer& writer) {
        hasComplexKey&& writer.Rules().complexKeysAsPairs ? WritePairs(map, writer)
                                                          : WriteRecord(map, writer);
    }
    static void WriteRecord(const Map& map, Writer& writer) {
        writer.BeginRecord();
        for (const auto& [key, value] : map)
            writer.MemberNamed(WriteKey(&key, FormOf<Key>(), writer),
                               [&](Writer& w) { platform::Write(value, w); });
    }
    static void WritePairs(const Map& map, Writer& writer) {
        writer.BeginList();
        for (const auto& [key, value] : map)
            writer.Item([&](Writer& pair) {
                pair.BeginRecord();
                pair.MemberNamed("Key", [&](Writer& w) { platform::Write(key, w); });
                pair.MemberNamed("Value", [&](Writer& w) { platform::Write(value, w); });
            });
    }

    static void Copy(Map& to, const Map& from, const Copier& copier) {
        to = Map();
        for (const auto& [key, value] : from) platform::Copy(to[key], value, copier);
    }
};

template <class K, class V>
struct Form<std::map<K, V>> : MapForm<K, V, std::map<K, V>> {};
template <class K, class V>
struct Form<std::unordered_map<K, V>> : MapForm<K, V, std::unordered_map<K, V>> {};
template <class K, class V>
struct Form<Dictionary<K, V>> : MapForm<K, V, Dictionary<K, V>> {};

// A record that may be missing or be of a derived type, which "$type" names; or an asset, by its key.
std::shared_ptr<Asset> ReadAsset(Reader& reader);
void WriteAsset(const Asset* asset, Writer& writer);
const Type& TypeNamed(Reader& reader, const std::type_info& declared);
const Type* FindType(const std::type_info& type);
void WriteTyped(const void* record, const std::type_info& actual, const std::type_info& declared,
                Writer& writer);

template <class T>
struct Form<std::shared_ptr<T>> {
    static constexpr bool isAsset = std::is_base_of_v<Asset, T>;
    static constexpr bool isDataAsset = std::is_base_of_v<DataAsset, T> && !std::is_const_v<T>;
    static constexpr auto kind = isAsset ? ValueForm::Kind::Asset : ValueForm::Kind::Record;

    static void Read(std::shared_ptr<T>& value, Reader& reader) {
        if (reader.IsNull()) return value.reset();
        if constexpr (isAsset) {
            if (reader.GetKind() == Reader::Kind::Text) {
                const std::shared_ptr<Asset> asset = ReadAsset(reader);
                value = std::dynamic_pointer_cast<T>(asset);
                if (asset && !value) reader.Fail("'" + reader.Text() + "' is an asset of another kind");
                return;
            }
        }
        if constexpr (DescribedRecord<T> && !std::is_polymorphic_v<T>) {
            if (!value) value = std::make_shared<T>();
            platform::Read(*value, reader);
        } else if constexpr (std::is_polymorphic_v<T>) {
            const Type& type = TypeNamed(reader, typeid(T));
            const std::shared_ptr<void> record = type.make ? type.make() : nullptr;
            T* const fitting = type.As<T>(record.get());
            if (!fitting) reader.Fail("'" + type.name + "' does not fit here");
            ReadRecord(record.get(), type, reader);
            value = std::shared_ptr<T>(record, fitting);
        } else {
            value = std::make_shared<T>();
            platform::Read(*value, reader);
        }
    }

    static void Write(const std::shared_ptr<T>& value, Writer& writer) {
        if (!value) return writer.Null();
        if constexpr (isAsset) {
            WriteAsset(value.get(), writer);
        } else if constexpr (std::is_polymorphic_v<T>) {
            const void* const record = dynamic_cast<const void*>(value.get());
            writer.Once(record, [&] { WriteTyped(record, typeid(*value), typeid(T), writer); });
        } else {
            writer.Once(value.get(), [&] { platform::Write(*value, writer); });
        }
    }

    static void Copy(std::shared_ptr<T>& to, const std::shared_ptr<T>& from, const Copier& copier) {
        to = from;
        if constexpr (isDataAsset) {
            if (from) to = std::dynamic_pointer_cast<T>(copier.Counterpart(from));
        } else if constexpr (!isAsset && std::is_polymorphic_v<T>) {
            if (!from) return;
            const Type* const type = FindType(typeid(*from));
            if (!type || !type->make) return;  // not a record but a service: shared
            const std::shared_ptr<void> record = type->make();
            CopyRecord(record.get(), dynamic_cast<const void*>(from.get()), *type, copier);
            to = std::shared_ptr<T>(record, type->As<T>(record.get()));
        } else if constexpr (DescribedRecord<T> && !isAsset) {
            if (!from) return;
            to = std::make_shared<T>();
            platform::Copy(*to, *from, copier);
        }
    }

    static Content ContentOf(const std::shared_ptr<T>& value) {
        if constexpr (std::is_polymorphic_v<T>)
            if (value) return {&typeid(*value), dynamic_cast<const void*>(value.get())};
        return {&typeid(T), value.get()};
    }

    static DataAsset& EnsureDataAsset(std::shared_ptr<T>& value)
        requires isDataAsset
    {
        if (!value)
            if constexpr (std::is_default_constructible_v<T>) value = std::make_shared<T>();
        if (!value) throw StateError("An abstract data asset cannot be made.");
        return *value;
    }

    static bool Inject(std::shared_ptr<T>& value, Services& services) {
        const Services::Found found = services.Find(ContractOf<T>());
        if (found.object) value = Services::AsShared<T>(found);
        return found.object != nullptr;
    }
};

// An object, component or interface of the same scene or template, or a part of another template.
Ref<Living> ReadLiving(Reader& reader, bool (*fits)(Living&), const std::type_info& wanted);

template <class T>
struct Form<Ref<T>> {
    static constexpr auto kind = ValueForm::Kind::Object;

    static void Read(Ref<T>& value, Reader& reader) {
        value = nullptr;
        if (reader.IsNull()) return;
        if constexpr (std::is_polymorphic_v<T>) {
            const auto fits = [](Living& living) { return dynamic_cast<T*>(&living) != nullptr; };
            value = ReadLiving(reader, fits, typeid(T)).template As<T>();
        } else {
            reader.Fail("this is a service and cannot be set from data");
        }
    }
    static void Write(const Ref<T>&, Writer& writer) { writer.Null(); }
    static void Copy(Ref<T>& to, const Ref<T>& from, const Copier& copier) {
        to = from;
        if constexpr (std::is_polymorphic_v<T>) {
            T* const target = from.Get();
            const Living* const original = target ? dynamic_cast<const Living*>(target) : nullptr;
            Living* const counterpart = original ? copier.Counterpart(original) : nullptr;
            if (counterpart && counterpart != original)
                to = Ref<T>(dynamic_cast<T*>(counterpart), counterpart->Life());
        }
    }
    static bool IsNone(const Ref<T>& value) { return !value; }

    static bool Inject(Ref<T>& value, Services& services) {
        const Services::Found found = services.Find(ContractOf<T>());
        if (found.object) value = Services::AsRef<T>(found);
        return found.object != nullptr;
    }
};

template <class T>
struct Form<Service<T>> : Form<Ref<T>> {
    static constexpr auto injection = Injection::Required;
};

template <class T>
struct Form<OptionalService<T>> : Form<Ref<T>> {
    static constexpr auto injection = Injection::Optional;
};

template <class Signature>
struct Form<std::function<Signature>> {
    static constexpr auto kind = ValueForm::Kind::Callback;
    static void Read(std::function<Signature>&, Reader& reader) {
        reader.Fail("this cannot be set from data");
    }
    static void Write(const std::function<Signature>&, Writer& writer) { writer.Null(); }
};

std::shared_ptr<void> Hold(void* value, void (*end)(void* value));

template <class T>
std::shared_ptr<void> MakeValue() {
    T* const made = new T();
    if constexpr (std::is_base_of_v<Living, T>)
        return {Living::Own(made), made};
    else
        return Hold(made, [](void* value) { delete static_cast<T*>(value); });
}

template <class T>
const ValueForm& FormOf() {
    using F = Form<T>;
    static constexpr ValueForm form = {
        .type = &typeid(T),
        .kind =
            [] {
                if constexpr (DescribedRecord<T>) return ValueForm::Kind::Record;
                if constexpr (requires { F::kind; }) return F::kind;
                return ValueForm::Kind::Plain;
            }(),
        .make =
            [] {
                if constexpr (std::is_default_constructible_v<T>) return &MakeValue<T>;
                return static_cast<std::shared_ptr<void> (*)()>(nullptr);
            }(),
        .read = [](void* value, Reader& reader) { F::Read(*static_cast<T*>(value), reader); },
        .write = [](const void* value, Writer& writer) { F::Write(*static_cast<const T*>(value), writer); },
        .copy =
            [](void* to, const void* from, const Copier& copier) {
                if constexpr (requires(T& a, const T& b) { F::Copy(a, b, copier); })
                    F::Copy(*static_cast<T*>(to), *static_cast<const T*>(from), copier);
                else if constexpr (std::is_copy_assignable_v<T>)
                    *static_cast<T*>(to) = *static_cast<const T*>(from);
            },
        .inject =
            [](void* value, Services& services) {
                if constexpr (requires(T& v) { F::Inject(v, services); })
                    return F::Inject(*static_cast<T*>(value), services);
                return false;
            },
        .injection =
            [] {
                if constexpr (requires { F::injection; }) return F::injection;
                return Injection::None;
            }(),
        .record = []() -> const Type* {
            if constexpr (DescribedRecord<T>) return &TypeOf<T>();
            return nullptr;
        },
        .content = [](const void* value) -> Content {
            if constexpr (requires(const T& v) { F::ContentOf(v); })
                return F::ContentOf(*static_cast<const T*>(value));
            if constexpr (requires(const T& v) { F::IsNone(v); })
                if (F::IsNone(*static_cast<const T*>(value))) value = nullptr;
            return {&typeid(T), value};
        },
        .item = []() -> const ValueForm* {
            if constexpr (requires { F::Item(); }) return &F::Item();
            return nullptr;
        },
        .ensureDataAsset = []() -> DataAsset& (*)(void*) {
            if constexpr (requires(T& v) { F::EnsureDataAsset(v); })
                return [](void* value) -> DataAsset& { return F::EnsureDataAsset(*static_cast<T*>(value)); };
            return nullptr;
        }(),
    };
    return form;
}

// What nearly every type holds, made in Forms.cpp.
extern template const ValueForm& FormOf<bool>();
extern template const ValueForm& FormOf<int>();
extern template const ValueForm& FormOf<float>();
extern template const ValueForm& FormOf<std::string>();
extern template const ValueForm& FormOf<std::optional<std::string>>();
extern template const ValueForm& FormOf<std::vector<std::string>>();
extern template const ValueForm& FormOf<Vector2>();
extern template const ValueForm& FormOf<Vector3>();
extern template const ValueForm& FormOf<Colour>();
extern template const Type& TypeOf<Vector2>();
extern template const Type& TypeOf<Vector3>();
extern template const Type& TypeOf<Colour>();

}  // namespace platform
