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
// "rect" makes a UI rectangle of it. An object may be a copy of a template, with single fields set anew:
//
//     { "template": "balloon", "name": "Red", "set": { "Balloon.lift": 3, "String/Rope.length": 2 } }
//
// A reference is the object's id, its name or a path that ends in it; "./Tray" starts from the object at
// hand, "." is that object, and "@balloon/String" is a part of a template. The component is the first one
// that fits, or the one named behind "#": "Tray#Fenn.Sandbox.Slot".
//
// All errors of a file are found at once; the `FormatError` has a line for each, with file, object and
// nearest name.
class SceneBuilder : private References {
public:
    static void BuildScene(const SceneData& data, Scene& scene);
    static std::shared_ptr<SceneObject> BuildTemplate(const AssetFile& file);

    // Reads other data that may refer to assets, in the same way.
    static void ReadData(const AssetFile& file, const std::function<void(Reader&)>& read);

private:
    explicit SceneBuilder(std::string file);

    // First all objects, so that any field can refer to any of them.
    std::shared_ptr<SceneObject> MakeObject(const Json& json, SceneObject* parent);
    void AddComponents(SceneObject& object, const Json& list);
    void AddComponent(SceneObject& object, const std::string& type, const Json& fields);
    void SetLater(SceneObject& object, const std::string& path, const Json& value);
    void Enlist(SceneObject& object);

    void ReadFields();
    void Finish();
    void Report(const SceneObject* object, const std::string& what);
    std::string PlaceOf(const SceneObject& object) const;

    Ref<Living> FindLiving(const std::string& text, const std::function<bool(Living&)>& fits,
                           const std::string& wanted) override;
    std::shared_ptr<Asset> FindAsset(const std::string& key) override;
    SceneObject* FindObject(const std::string& path);

    struct Fields {
        std::shared_ptr<Component> component;
        const Json* json;
        std::string member;  // only this one, when set
    };

    std::string file;
    Problems problems;
    ReadingRules rules;
    std::vector<Fields> fields;
    std::unordered_map<std::string, SceneObject*> byId;
    std::unordered_multimap<std::string, SceneObject*> byName;
    SceneObject* current = nullptr;
    std::vector<std::shared_ptr<const Asset>> held;
};

}  // namespace platform
