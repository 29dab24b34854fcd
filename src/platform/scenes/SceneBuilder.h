#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/description/Reader.h"
#include "platform/objects/World.h"

namespace platform {

// A scene as its file tells it.
class SceneData : public Asset, public SceneSource {
public:
    SceneData(std::string file, std::shared_ptr<const Json> json)
        : file(std::move(file)), json(std::move(json)) {}

    const std::string& SceneName() const override { return Name(); }
    void Build(Scene& scene) const override;

private:
    friend class SceneBuilder;
    std::string file;
    std::shared_ptr<const Json> json;

    BOOST_DESCRIBE_CLASS(SceneData, (Asset), (), (), ())
};

// Makes objects from data. A scene file holds {"objects": […]}, a template file one object:
//
//     { "name": "Kite", "id": "kite", "tag": "toy", "layer": "Default", "active": true,
//       "position": [0, 1], "rotation": 15, "scale": [1, 1], "rect": { … },
//       "components": [ { "$type": "SpriteRenderer", "sprite": "kite" } ],
//       "children": [ … ] }
//
// "rect" makes a UI rectangle of it. An object may be a copy of a template, with more components and
// children, single fields set anew, and parts of it changed by all that an object can say:
//
//     { "template": "balloon", "name": "Red", "set": { "Balloon.lift": 3, "String/Rope.length": 2 },
//       "parts": { "String/Knot": { "active": false }, "Basket": { "components": [ … ] } } }
//
// A reference is the object's id, its name or a path that ends in it; of several, the outermost is meant.
// "./Tray" starts from the object at hand, "." is that object, and "@balloon/String" is a part of a template.
// Of its components the one that fits is meant, or the one named behind "#": "Tray#Fenn.Sandbox.Slot".
//
// A component may also be written where it is used:
//
//     "_subOperations": [ { "$type": "DelayOperation", "_delay": 1 }, … ]
//
// It sits on the same object, behind those that are listed there, and only that field refers to it, unless it
// has a name: { "$type": "…", "$name": "flight" } is "Duck#flight". Listed ones may have a name, too. Where a
// copy of a template sets such a field anew, the old component goes.
//
// All errors of a file are found at once; the `FormatError` has a line for each, with file, object and
// nearest name.
class SceneBuilder : private References {
public:
    static void BuildScene(const SceneData& data, Scene& scene);
    static std::shared_ptr<SceneObject> BuildTemplate(const AssetFile& file);

    // Reads other data that may refer to assets, in the same way. Gives what it keeps alive.
    using Held = std::vector<std::shared_ptr<const Asset>>;
    static Held ReadData(const AssetFile& file, const std::function<void(Reader&)>& read);

private:
    explicit SceneBuilder(std::string file);

    // First all objects and components, so that any field can refer to any of them.
    std::shared_ptr<SceneObject> MakeObject(const Json& json, SceneObject* parent);
    void Apply(SceneObject& object, const Json& json);
    void ApplyParts(SceneObject& object, const Json& parts);
    void AddComponents(SceneObject& object, const Json& list);
    void MakeParts(SceneObject& object, const Json& json);
    std::shared_ptr<Component> Attach(SceneObject& object, const Type& type, const Json& json);
    void SetRect(SceneObject& object, const Json& json);
    void SetLater(SceneObject& object, const std::string& path, const Json& value);
    void Enlist(SceneObject& object);

    void ReadFields();
    static std::vector<std::string> NamesOn(const SceneObject& object);
    static void RemoveParts(const Component& owner, const std::string& member = {});
    void Finish();
    void Report(const SceneObject* object, const std::string& what);
    std::string PlaceOf(const SceneObject& object) const;

    Ref<Living> FindLiving(const std::string& text, const std::function<bool(Living&)>& fits,
                           const std::string& wanted) override;
    Ref<Living> ReadPart(Reader& reader, const std::function<bool(Living&)>& fits,
                         const std::string& wanted) override;
    std::shared_ptr<Asset> FindAsset(const std::string& key) override;
    SceneObject* FindObject(const std::string& path);

    struct Fields {
        std::shared_ptr<Component> component;
        const Json* json;
        std::shared_ptr<const Json> single = nullptr;  // of a field that is set anew
    };

    std::string file;
    Problems problems;
    ReadingRules rules;
    std::vector<Fields> fields;
    std::vector<std::shared_ptr<Component>> loaded;
    std::unordered_map<const Json*, std::shared_ptr<Component>> parts;  // by the place where they are written
    std::unordered_map<std::string, SceneObject*> byId;
    std::unordered_multimap<std::string, SceneObject*> byName;
    SceneObject* current = nullptr;
    Held held;
};

}  // namespace platform
